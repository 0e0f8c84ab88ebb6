// Four scrolling layers on one sheet, each kept within a band.
#pragma include MonitorLayers
uniform sampler2D _Main;
uniform vec4 _Use;
#pragma each 01 02 03 04
uniform vec4 _$_TilingOffset = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _$_RowColumnFrameNoAngle;
uniform vec4 _$_ScrollMaskBorder;
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
#pragma end

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = Scroll(_Main, _$_RowColumnFrameNoAngle.xyz, _$_TilingOffset, _$_ScrollMaskBorder.xy, _$_RowColumnFrameNoAngle.w, _$_ScrollMaskBorder.zw, Beats(OF(_AnimationType, $))) * OF(_Use, $);
    color = Over(color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
