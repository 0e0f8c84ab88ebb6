// Light that adds to what is behind it: sparks, beams, halos.
#pragma blend additive
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Intensity = 1.0;

void main()
{
    o_Color = Tint(texture(_MainTex, v_Uv), v_Color * _Color) * _Intensity;
}
