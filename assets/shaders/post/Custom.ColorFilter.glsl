// A colour laid over the picture; its fourth number says how much.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 FilterColor;

void main() { o_Color = mix(texture(_MainTex, v_Uv), vec4(FilterColor.rgb, 1.0), FilterColor.a); }
