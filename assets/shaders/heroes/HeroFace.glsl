// The strips of a face. v_Uv.x says what a strip is (0 line, 1 eye, 2 mouth, 3 cheek), v_Uv.y runs across it.
// Irises, tongue and blush are painted by their place, in the units of the portraits.
#pragma blend alpha
#pragma depth test
#pragma queue 2400
uniform vec4 _IrisTop = vec4(0.1, 0.1, 0.3, 1.0);
uniform vec4 _IrisBottom = vec4(0.5, 0.6, 1.0, 1.0);
uniform vec4 _Gaze = vec4(0.0, 0.0, 1.0, 0.0);
uniform vec4 _DLightColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _DLightIntensity = 1.0;

// A soft blush, a hatched one, and a cold pallor.
uniform float _ValCheek01 = 0.0;
uniform float _ValCheek02 = 0.0;
uniform float _ValCheek03 = 0.0;

#pragma vertex
out vec2 v_Face;

void main()
{
    PlaceVertex();
    v_Face = vec2(-a_Position.x * 320.0, 469.0 - a_Position.y * 320.0);
}
#pragma fragment
in vec2 v_Face;

float Oval(vec2 at, vec2 radii, float pixel)
{
    return clamp((1.0 - length(at / radii)) * min(radii.x, radii.y) / pixel + 0.5, 0.0, 1.0);
}

vec3 Eye(float pixel)
{
    vec2 at = v_Face - vec2(sign(v_Face.x) * 40.5, 26.0) + _Gaze.xy * vec2(19.0, 16.0);
    vec3 iris = mix(_IrisTop.rgb, _IrisBottom.rgb, smoothstep(-14.0, 14.0, at.y));
    iris = mix(iris, _IrisBottom.rgb * 1.15 + 0.12, 0.7 * Oval(at - vec2(0.0, 14.0), vec2(10.0, 6.0), pixel + 3.0));
    iris = mix(_IrisTop.rgb * 0.7, iris, Oval(at, vec2(14.8, 19.8), pixel));
    iris = mix(iris, _IrisTop.rgb * 0.4, Oval(at + vec2(0.0, 1.0), vec2(7.0, 10.0), pixel));
    vec3 color = mix(v_Color.rgb, iris, Oval(at, vec2(16.5, 21.5), pixel));
    color *= mix(vec3(1.0), vec3(0.74, 0.72, 0.86), smoothstep(0.72, 0.82, v_Uv.y));
    float shine = Oval(at - vec2(6.0, -8.0), vec2(5.6), pixel) + 0.8 * Oval(at - vec2(-6.5, 9.0), vec2(2.6), pixel);
    return mix(color, vec3(1.0), min(shine, 1.0));
}

void main()
{
    float pixel = max(fwidth(v_Face.y), 0.01);
    float edge = clamp(min(v_Uv.y, 1.0 - v_Uv.y) / max(fwidth(v_Uv.y), 0.0001) * 1.5 + 0.35, 0.0, 1.0);
    vec4 color = vec4(v_Color.rgb, edge);
    if (v_Uv.x > 2.5)
    {
        vec2 at = vec2(abs(v_Face.x) - 52.0, v_Face.y - 58.0);
        float spot = smoothstep(1.0, 0.35, length(at / vec2(20.0, 11.5)));
        float hatch = smoothstep(0.3, 0.8, sin(v_Face.x * 0.9 + v_Face.y * 0.45)) * _ValCheek02;
        color.rgb = mix(color.rgb - vec3(0.1, 0.25, 0.15) * hatch, vec3(0.45, 0.55, 0.95), _ValCheek03);
        color.a = spot * min(0.36 + 0.45 * _ValCheek01 + 0.25 * _ValCheek02 + 0.4 * hatch + 0.2 * _ValCheek03, 0.95);
    }
    else if (v_Uv.x > 1.5)
    {
        color.rgb = mix(color.rgb, vec3(1.0, 0.54, 0.54), Oval(v_Face - vec2(0.0, 89.0), vec2(11.5, 10.0), pixel) * smoothstep(0.05, 0.1, v_Uv.y));
    }
    else if (v_Uv.x > 0.5)
    {
        color.rgb = Eye(pixel);
    }

    color.rgb *= _DLightColor.rgb * mix(0.35, 1.0, _DLightIntensity);
    o_Color = Fog(Premultiply(color));
}
