// Whole at range 0, gone at range 1; the dark parts of the pattern go first.
#pragma screen
uniform sampler2D _MaskTex;
uniform float _Range = 0.0;

void main()
{
    const float soft = 0.05;
    o_Color = vec4(smoothstep(0.0, soft, texture(_MaskTex, v_Uv).r + soft - _Range * (1.0 + soft)));
}
