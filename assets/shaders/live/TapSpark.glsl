// A round spark that glows more the further the tapping has come.
#pragma blend additive
#pragma cull none
uniform float _EmissionLerp = 0.0;

void main()
{
    float edge = clamp(1.0 - length(v_Uv * 2.0 - 1.0), 0.0, 1.0);
    o_Color = vec4(v_Color.rgb * (v_Color.a * edge * (0.8 + 0.8 * _EmissionLerp)), 0.0);
}
