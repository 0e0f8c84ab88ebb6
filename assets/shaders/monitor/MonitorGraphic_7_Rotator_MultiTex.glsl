// Four turning textures.
#pragma include MonitorLayers
#pragma each 01 02 03 04
uniform sampler2D _$;
uniform vec4 _$_TilingOffset = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _$_PivotSpeedDelay;
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
#pragma end

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = Rotator(_$, vec3(1.0, 1.0, 0.0), _$_TilingOffset, _$_PivotSpeedDelay, Beats(OF(_AnimationType, $)));
    color = Over(color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
