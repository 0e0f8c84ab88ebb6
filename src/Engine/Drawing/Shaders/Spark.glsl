// A particle: soft and round without a picture, otherwise a picture that may hold several cells.
#pragma blend alpha
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Intensity = 1.0;
uniform float _Additive = 1.0;
uniform float _Round = 1.0;

void main()
{
    vec4 color = Tint(texture(_MainTex, v_Data.xy + v_Uv * v_Data.zw), v_Color * _Color);
    if (_Round > 0.5)
    {
        float edge = clamp(1.0 - length(v_Uv * 2.0 - 1.0), 0.0, 1.0);
        color *= edge * edge;
    }
    o_Color = vec4(color.rgb * _Intensity, color.a * (1.0 - _Additive));
}
