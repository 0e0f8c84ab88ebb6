// Four layers on one sheet, each with a movement and a blend mode of its own.
#pragma include MonitorLayers
uniform sampler2D _Main;
uniform vec4 _Use;
#pragma include MonitorGenericLayers

vec4 OnSheet(int function, vec4 place, vec4 first, vec4 second, vec4 third, vec4 from, vec4 to, float beats)
{
    if (function == 0) { return Scroll(_Main, first.xyz, place, second.xy, first.w, second.zw, beats); }
    if (function == 1) { return Rotator(_Main, first.xyz, place, second, beats); }
    if (function == 2) { return Swing(_Main, first.xyz, place, second, third.xy, beats); }
    if (function == 3) { return Renban(_Main, place, first, second, beats); }
    return LoopScaling(_Main, first.xyz, place, second, third.xy, from, to, beats);
}

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = OnSheet(_$_Function, _$_TilingOffset, _$_Param01, _$_Param02, _$_Param03, _$_StartColor, _$_EndColor, Beats(OF(_AnimationType, $)));
    color = Mix(_$_BlendMode, color, Paint(layer * OF(_Use, $), _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
