// A picture that fills the view, whatever surface it is drawn on. It comes just before the sky, which it hides.
#pragma queue 2399
#pragma cull none
uniform sampler2D _MainTex;
uniform float _Share = 1.0; // how much of the texture is picture: the rest are empty borders, which stay outside

void main() { o_Color = vec4(texture(_MainTex, (gl_FragCoord.xy * u_Screen.zw - 0.5) * _Share + 0.5).rgb, 1.0); }
