// The round stage: a glossy top with inlaid rings, and a band of light around its side. It mirrors while its PlaneReflection is on.
#pragma variant _ReflectionOn
#pragma include ShowShade
uniform int _ReflectionOn = 0;
uniform sampler2D _ReflectionTex;
uniform vec4 _Base = vec4(0.08, 0.055, 0.2, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _Level = 0.5;

void main()
{
    vec3 trim = max(_Color.rgb, _Wash.rgb * 0.6);
    float radius = length(v_Local.xz);
    float ring = clamp((abs(fract(radius / 1.4) - 0.5) - 0.485) * 1.4 / fwidth(radius) + 0.6, 0.0, 1.0);
    float wave = fract(radius * 0.18 - u_Time.z * 0.5);
    float nearWall = smoothstep(-5.0, 5.5, v_World.z);
    vec3 top = _Base.rgb + Shade(_Wash.rgb) * _Level * (0.14 + 0.42 * nearWall * nearWall);
    top += trim * (ring * (0.1 + (0.3 + 0.7 * u_Bands.x) * wave * wave) * _Level + smoothstep(5.44, 5.5, radius) * 0.8);
    if (_ReflectionOn == 1)
    {
        top += texture(_ReflectionTex, gl_FragCoord.xy * u_Screen.zw).rgb * 0.28;
    }

    float lamp = step(abs(v_Uv.y - 0.86), 0.025) * step(0.25, fract(v_Uv.x * 72.0));
    vec3 side = vec3(0.04, 0.028, 0.11) + trim * (lamp * (0.25 + 0.6 * fract(abs(v_Uv.x - 0.75) * 9.0 - u_Time.z)) + 0.12 * v_Uv.y) * (0.4 + 0.6 * _Level);

    // Arrows run around the stage below the lamps, where low shots look at nothing else.
    float arrow = abs(fract(v_Uv.x * 40.0 + abs(v_Uv.y - 0.42) * 1.4 - u_Time.z * 0.25) * 2.0 - 1.0);
    side += mix(Shade(_Wash.rgb), trim, 0.4) * smoothstep(0.48, 0.56, arrow) * step(abs(v_Uv.y - 0.42), 0.32) * _Level * (0.26 + 0.2 * u_Bands.x);
    o_Color = vec4(v_Normal.y > 0.5 ? top : side, 1.0);
}
