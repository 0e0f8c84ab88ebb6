// Like Unlit, for surfaces that hide what is behind them.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Intensity = 1.0;

void main()
{
    vec3 color = texture(_MainTex, v_Uv).rgb * v_Color.rgb * _Color.rgb;
    o_Color = Fog(vec4(color * _Intensity, 1.0));
}
