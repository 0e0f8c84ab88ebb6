// Lays the stage's picture over the screen. The picture is as large as the safe area with the larger inset on both sides, around its middle.
#pragma screen
uniform sampler2D _MainTex;
uniform float _ScreenWidth = 1.0;
uniform float _ScreenHeight = 1.0;
uniform float _RenderTextureWidth = 1.0;
uniform float _RenderTextureHeight = 1.0;
uniform float _SafeAreaBottom = 0.0;
uniform float _SafeAreaTop = 0.0;
uniform float _SafeAreaLeft = 0.0;
uniform float _SafeAreaRight = 0.0;

void main()
{
    vec2 screen = vec2(_ScreenWidth, _ScreenHeight);
    vec2 middle = (screen + vec2(_SafeAreaLeft - _SafeAreaRight, _SafeAreaBottom - _SafeAreaTop)) * 0.5;
    vec2 place = (v_Uv * screen - middle) / vec2(_RenderTextureWidth, _RenderTextureHeight) + 0.5;
    o_Color = vec4(texture(_MainTex, place).rgb, 1.0);
}
