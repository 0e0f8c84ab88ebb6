// A picture that fills the view, whatever surface it is drawn on. It comes just before the sky, which it hides.
#pragma queue 2399
#pragma cull none
uniform sampler2D _MainTex;

void main() { o_Color = vec4(texture(_MainTex, gl_FragCoord.xy * u_Screen.zw).rgb, 1.0); }
