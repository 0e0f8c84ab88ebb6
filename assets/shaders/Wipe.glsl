// A picture that goes where its mask is darker than a value, with a soft edge.
#pragma screen
uniform sampler2D _MainTex;
uniform sampler2D _MaskTex;
uniform float _MaskValue = 0.0;

void main()
{
    const float soft = 0.06;
    float stays = smoothstep(0.0, soft, texture(_MaskTex, v_Uv).r + soft - _MaskValue * (1.0 + soft));
    o_Color = texture(_MainTex, v_Uv) * stays;
}
