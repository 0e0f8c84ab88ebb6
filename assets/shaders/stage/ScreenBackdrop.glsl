// A picture that fills the view, whatever surface it is drawn on. It comes just before the sky, which it hides.
#pragma queue 2399
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Share = vec4(1.0); // how much of the texture is picture, across and up: the rest are empty borders, which stay outside

void main() { o_Color = vec4(texture(_MainTex, (gl_FragCoord.xy * u_Screen.zw - 0.5) * min(_Share.x, _Share.y) + 0.5).rgb, 1.0); }
