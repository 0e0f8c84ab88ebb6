// A solid surface under the scene's light.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _Emission = vec4(0.0, 0.0, 0.0, 1.0);

void main()
{
    vec3 color = texture(_MainTex, v_Uv).rgb * v_Color.rgb * _Color.rgb * Light(normalize(v_Normal));
    o_Color = Fog(vec4(color + _Emission.rgb, 1.0));
}
