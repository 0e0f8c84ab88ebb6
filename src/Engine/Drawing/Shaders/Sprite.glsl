// A part of a picture, given by each instance: lower left corner and size.
#pragma blend alpha
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);

void main()
{
    o_Color = Tint(texture(_MainTex, v_Data.xy + v_Uv * v_Data.zw), v_Color * _Color);
}
