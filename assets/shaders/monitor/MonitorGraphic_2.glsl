// A tunnel: two pictures fly out of the middle in turn, the second a delay in beats behind the first.
#pragma include MonitorGraphic
#pragma each 1 2
uniform sampler2D _Texture_$;
uniform vec4 _TexColor_$ = vec4(1.0);
#pragma end
uniform sampler2D _Texture_BG;
uniform vec4 _TexBGColor;
uniform float _Scale = 4.0;
uniform float _Speed = 0.25;
uniform float _Delay = 1.0;

vec4 Fly(sampler2D picture, vec4 tint, float age)
{
    return Tint(Shape(picture, Turn(Centered(), age * 50.0), 1.0 / max(age * age * _Scale, 0.001)), tint) * min((1.0 - age) * 4.0, 1.0);
}

void main()
{
    float run = Swung(u_Time.z) * _Speed;
    vec3 color = Over(Ground(), Tint(texture(_Texture_BG, v_Uv), _TexBGColor));
#pragma each 0.0 0.333 0.667
    color = Over(color, Fly(_Texture_1, _TexColor_1, fract(run + $)));
    color = Over(color, Fly(_Texture_2, _TexColor_2, fract(run + $ - _Delay * _Speed)));
#pragma end
    Show(color);
}
