// Like Lit, with a bright rim that sets a figure off against the dark.
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _RimColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _Emission = vec4(0.0, 0.0, 0.0, 1.0);

void main()
{
    vec3 normal = normalize(v_Normal);
    vec3 color = texture(_MainTex, v_Uv).rgb * v_Color.rgb * _Color.rgb * Light(normal);
    float rim = 1.0 - max(dot(normal, normalize(u_Camera.xyz - v_World)), 0.0);
    o_Color = Fog(vec4(color + _RimColor.rgb * rim * rim * rim + _Emission.rgb, 1.0));
}
