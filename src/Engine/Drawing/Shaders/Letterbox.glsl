// A picture in the middle of a target of other proportions, with black beside it.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _Scale = vec4(1.0, 1.0, 0.0, 0.0);

void main()
{
    vec2 place = (v_Uv - 0.5) * _Scale.xy;
    o_Color = vec4(texture(_MainTex, place + 0.5).rgb * step(max(abs(place.x), abs(place.y)), 0.5), 1.0);
}
