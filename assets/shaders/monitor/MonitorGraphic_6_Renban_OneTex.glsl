// Four sequences of frames on one sheet.
#pragma include MonitorLayers
uniform sampler2D _Main;
#pragma each 01 02 03 04
uniform vec4 _$_TilingOffset = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _$_RowColumnSpeedDelay;
uniform vec4 _$_StartFrameEndFrameUseAngle;
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
#pragma end

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = Renban(_Main, _$_TilingOffset, _$_RowColumnSpeedDelay, _$_StartFrameEndFrameUseAngle, Beats(OF(_AnimationType, $)));
    color = Over(color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
