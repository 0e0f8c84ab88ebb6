// Four layers, each with a texture, a movement and a blend mode of its own.
#pragma include MonitorLayers
#pragma include MonitorGenericLayers
#pragma each 01 02 03 04
uniform sampler2D _$;
#pragma end

void main()
{
    vec3 color = Background();
    vec4 layer;
#pragma each 01 02 03 04
    layer = Generic(_$_Function, _$, _$_TilingOffset, _$_Param01, _$_Param02, _$_StartColor, _$_EndColor, Beats(OF(_AnimationType, $)));
    color = Mix(_$_BlendMode, color, Paint(layer, _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
