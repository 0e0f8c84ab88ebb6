// Four scrolling layers, each with its own texture.
#pragma include MonitorLayers
#pragma each 01 02 03 04
uniform sampler2D _$;
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
uniform float _$_Tiling_X = 1.0;
uniform float _$_Tiling_Y = 1.0;
uniform float _$_Offset_X;
uniform float _$_Offset_Y;
uniform float _$_Scroll_X;
uniform float _$_Scroll_Y;
uniform float _$_Angle;
#pragma end

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = Scroll(_$, vec3(1.0, 1.0, 0.0), vec4(_$_Tiling_X, _$_Tiling_Y, _$_Offset_X, _$_Offset_Y), vec2(_$_Scroll_X, _$_Scroll_Y), _$_Angle, vec2(9.0), Beats(OF(_AnimationType, $)));
    color = Over(color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
