// Four sequences of frames, each on its own sheet.
#pragma include MonitorLayers
#pragma each 01 02 03 04
uniform sampler2D _$;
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
    layer = Renban(_$, _$_TilingOffset, _$_RowColumnSpeedDelay, _$_StartFrameEndFrameUseAngle, Beats(OF(_AnimationType, $)));
    color = Over(color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
