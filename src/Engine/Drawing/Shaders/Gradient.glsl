// A sky: colours from the lower to the upper end of the shape, with a band of light at the horizon.
// Drawn after everything solid, so that hidden parts cost nothing.
#pragma queue 2400
uniform vec4 _Top = vec4(0.06, 0.04, 0.18, 1.0);
uniform vec4 _Bottom = vec4(0.30, 0.14, 0.42, 1.0);
uniform vec4 _Horizon = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _HorizonWidth = 0.1;

void main()
{
    float band = max(0.0, 1.0 - abs(v_Uv.y - 0.5) / max(_HorizonWidth, 0.001));
    o_Color = vec4(mix(_Bottom.rgb, _Top.rgb, v_Uv.y) + _Horizon.rgb * (band * band), 1.0);
}
