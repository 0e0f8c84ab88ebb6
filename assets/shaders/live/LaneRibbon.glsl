// The way that the notes stand on: dark, so that they stand out, between two thin lines of light.
#pragma blend alpha
#pragma cull none
#pragma queue 2900
uniform vec4 _Color = vec4(0.05, 0.03, 0.15, 0.92);
uniform vec4 _EdgeColor = vec4(0.72, 0.6, 1.0, 1.0);
uniform vec4 _FeverColor = vec4(1.0, 0.78, 0.35, 1.0);
uniform float _Fever = 0.0;

// How much of the cloth below the near edge is seen.
uniform float _Apron = 0.0;
#pragma include LaneEnd

void main()
{
    float side = abs(v_Uv.x * 2.0 - 1.0);
    float soft = fwidth(side);
    float edge = smoothstep(0.94 - soft, 0.96, side) * (1.0 - smoothstep(1.0 - soft, 1.0, side));
    float beat = 1.0 - fract(u_Time.z);
    vec3 light = mix(_EdgeColor.rgb, _FeverColor.rgb, _Fever) * (0.75 + 0.35 * beat * beat);
    vec4 body = vec4(_Color.rgb * _Color.a, _Color.a);
    float inside = clamp((1.0 - side) / soft, 0.0, 1.0);
    vec4 cloth = vec4(_Color.rgb, 1.0) * _Apron * step(0.5, v_Uv.x);
    o_Color = mix(cloth, mix(body, vec4(light, 1.0), edge), inside) * v_Color.a * LaneEnd();
}
