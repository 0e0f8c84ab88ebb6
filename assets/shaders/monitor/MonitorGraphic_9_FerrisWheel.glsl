// A generic layer, and one to eight upright copies of a picture that ride a wheel. The sort order says which lies in front.
#pragma include MonitorLayers
#pragma variant _Function _Sort
uniform int _Function;
uniform int _Sort;
uniform int _Form;
#pragma each 01 02
uniform sampler2D _$;
uniform vec4 _$_TilingOffset = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
#pragma end
#pragma each Param01 Param02 StartColor EndColor
uniform vec4 _01_$;
#pragma end
uniform vec4 _02_RadiusSpeed;

void main()
{
    vec4 generic = Paint(Generic(_Function, _01, _01_TilingOffset, _01_Param01, _01_Param02, _01_StartColor, _01_EndColor, u_Time.z), _01_Color, _01_AddColor);

    // Each pixel draws the nearest car. The wheel is as much wider as the monitor leaves room for.
    vec2 p = Place(vec4(1.0, 1.0, _02_TilingOffset.zw), 0.0), stretch = vec2(max(_AspectRatioCorrection, 1.0) * 1.15, 1.0);
    float turn = Swung(u_Time.z) * _02_RadiusSpeed.y * 1.5708, gap = 6.28318 / float(_Form + 1);
    float angle = floor((atan(p.y, p.x / stretch.x) - turn) / gap + 0.5) * gap + turn;
    vec2 q = (p - vec2(cos(angle), sin(angle)) * _02_RadiusSpeed.x * stretch) * _02_TilingOffset.xy;
    vec4 car = Paint(Cell(_02, q, vec2(1.0), 0.0, _02_TilingOffset.y), _02_Color, _02_AddColor);
    ShowLayers(_Sort == 0 ? Over(Over(Background(), generic), car) : Over(Over(Background(), car), generic));
}
