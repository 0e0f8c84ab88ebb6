// A picture in its own colours.
#pragma blend alpha
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Intensity = 1.0;

void main()
{
    vec4 color = Tint(texture(_MainTex, v_Uv), v_Color * _Color);
    o_Color = Fog(vec4(color.rgb * _Intensity, color.a));
}
