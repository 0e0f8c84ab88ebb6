// The way that the notes stand on: dark, so that they stand out, between two thin lines of light.
#pragma blend alpha
#pragma cull none
#pragma queue 2900
uniform vec4 _Color = vec4(0.05, 0.03, 0.15, 0.92);
uniform vec4 _EdgeColor = vec4(0.72, 0.6, 1.0, 1.0);
uniform vec4 _FeverColor = vec4(1.0, 0.78, 0.35, 1.0);
uniform float _Fever = 0.0;

// How much of the cloth below the near edge is seen, and the colours of the song's lights that fall on it.
uniform float _Apron = 0.0;
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Trim = vec4(0.0, 0.0, 0.0, 1.0);
#pragma include LaneEnd

// A valance in even swags, like that of a theatre, before a pleated skirt. It hangs still while the lane passes by, or it would draw the eye from the notes.
vec3 Cloth(vec3 light, float soft)
{
    const float Swags = 5.0;
    float down = (v_Uv.x - 1.0) * 1.25;
    float across = (gl_FragCoord.x * u_Screen.z - 0.5) * u_Screen.x * u_Screen.w * Swags;
    float bow = (fract(across) - 0.5) * 2.0;
    float hem = 0.78 - 0.42 * bow * bow;

    vec3 wash = _Wash.rgb * (0.22 + 0.06 * _Fever);
    float pleat = 0.5 + 0.5 * cos(across * 37.7);
    vec3 skirt = _Color.rgb + wash * (0.25 + 0.5 * pleat) * (1.0 - smoothstep(0.5, 1.8, down));
    float fold = fract(down / hem * 3.0);
    vec3 swag = _Color.rgb * 0.8 + wash * (0.9 + 1.1 * fold * fold);
    vec3 cloth = mix(swag, skirt * smoothstep(-0.1, 0.35, down - hem), smoothstep(-soft, soft, down - hem));

    float fringe = 1.0 - smoothstep(0.025, 0.025 + soft, abs(down - hem));
    return mix(cloth, light * 0.75, fringe * 0.85);
}

void main()
{
    float side = abs(v_Uv.x * 2.0 - 1.0);
    float soft = fwidth(side);
    float edge = smoothstep(0.94 - soft, 0.96, side) * (1.0 - smoothstep(1.0 - soft, 1.0, side));
    float beat = 1.0 - fract(u_Time.z);
    vec3 light = mix(_EdgeColor.rgb, _FeverColor.rgb, _Fever) * (0.75 + 0.35 * beat * beat);

    // The lines shine on the way beside them; the middle stays dark for the notes.
    float shine = smoothstep(0.62, 0.96, side);
    vec4 body = vec4(_Color.rgb * _Color.a + light * (0.34 * shine * shine), _Color.a);
    float inside = clamp((1.0 - side) / soft, 0.0, 1.0);
    vec4 cloth = vec4(0.0);
    if (_Apron > 0.0 && v_Uv.x > 0.5)
    {
        cloth = vec4(Cloth(max(_Trim.rgb, light * 0.7), soft * 0.6 + 0.01), 1.0) * _Apron;
    }

    o_Color = mix(cloth, mix(body, vec4(light, 1.0), edge), inside) * v_Color.a * LaneEnd();
}
