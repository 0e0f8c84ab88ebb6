// Keeps what is brighter than the threshold, softly.
#pragma screen
uniform sampler2D _MainTex;
uniform float _Threshold = 0.8;

void main()
{
    vec3 color = texture(_MainTex, v_Uv).rgb;
    float light = max(color.r, max(color.g, color.b));
    o_Color = vec4(color * smoothstep(_Threshold, _Threshold + 0.3, light), 1.0);
}
