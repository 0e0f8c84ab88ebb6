// Specks on the lens catch the shine.
#pragma screen
uniform sampler2D _MainTex;
uniform sampler2D _Dirt;
uniform float _Intensity = 1.0;

void main() { o_Color = vec4(texture(_MainTex, v_Uv).rgb * (1.0 + texture(_Dirt, v_Uv).rgb * _Intensity), 1.0); }
