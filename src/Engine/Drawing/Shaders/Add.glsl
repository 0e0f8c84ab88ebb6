// Adds a picture to what is there.
#pragma screen
#pragma blend additive
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);

void main() { o_Color = texture(_MainTex, v_Uv) * vec4(_Color.rgb, 1.0); }
