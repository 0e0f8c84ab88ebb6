// A figure with a line of one colour around it.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _OutlineColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _OutlineAlpha = 1.0;
uniform float _OutlineThick = 1.0;
uniform float _AlphaThreshold = 0.9;

void main()
{
    vec4 figure = texture(_MainTex, v_Uv);
    if (_OutlineAlpha < 0.0)
    {
        o_Color = figure;
        return;
    }

    vec2 reach = vec2(_OutlineThick / 80.0);
    float near = 0.0;
    for (int i = 0; i < 16; i++)
    {
        float angle = float(i) * 0.39269908;
        near = max(near, texture(_MainTex, v_Uv + vec2(cos(angle), sin(angle)) * reach).a);
    }

    float cover = smoothstep(_AlphaThreshold - 0.4, _AlphaThreshold, near) * _OutlineAlpha * _OutlineColor.a;
    o_Color = figure + vec4(_OutlineColor.rgb, 1.0) * cover * (1.0 - figure.a);
}
