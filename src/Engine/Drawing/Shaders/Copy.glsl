// One picture into another.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);

void main() { o_Color = texture(_MainTex, v_Uv) * _Color; }
