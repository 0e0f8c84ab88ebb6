// Lays the stage's picture over the screen. The picture is as large as the safe area with the larger inset on both sides, around its middle.
// "_Smooth" evens out the steps of edges on the way: 1 for a picture of the screen's own size, 2 for any other.
#pragma screen
#pragma variant _Smooth
#pragma include EdgeSmoothing
uniform float _ScreenWidth = 1.0;
uniform float _ScreenHeight = 1.0;
uniform float _RenderTextureWidth = 1.0;
uniform float _RenderTextureHeight = 1.0;
uniform float _SafeAreaBottom = 0.0;
uniform float _SafeAreaTop = 0.0;
uniform float _SafeAreaLeft = 0.0;
uniform float _SafeAreaRight = 0.0;
uniform int _Smooth = 0;

vec3 Scaled(vec2 place)
{
    vec3 color = texture(_MainTex, place).rgb;
    return _Smooth == 2 ? SmoothEdges(ivec2(place * vec2(textureSize(_MainTex, 0))), color) : color;
}

void main()
{
    if (_Smooth == 1)
    {
        ivec2 pixel = ivec2(gl_FragCoord.xy);
        o_Color = vec4(SmoothEdges(pixel, ColorAt(pixel)), 1.0);
        return;
    }

    vec2 screen = vec2(_ScreenWidth, _ScreenHeight);
    vec2 middle = (screen + vec2(_SafeAreaLeft - _SafeAreaRight, _SafeAreaBottom - _SafeAreaTop)) * 0.5;
    o_Color = vec4(Scaled((v_Uv * screen - middle) / vec2(_RenderTextureWidth, _RenderTextureHeight) + 0.5), 1.0);
}
