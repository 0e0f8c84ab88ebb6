// A house of the town: dark, with rows of windows behind which people are awake. Its foot fades into the night.
uniform vec4 _Wall = vec4(0.075, 0.050, 0.170, 1.0);
uniform vec4 _Edge = vec4(0.30, 0.20, 0.52, 1.0);
uniform vec4 _Foot = vec4(0.042, 0.028, 0.120, 1.0);
uniform float _Fever = 0.0;
uniform float _IsRoof = 0.0;

void main()
{
    vec3 normal = normalize(v_Normal);
    float above = clamp(v_Local.y + 0.5, 0.0, 1.0);
    float facing = 0.7 + 0.3 * abs(normal.x);
    vec3 color = _Wall.rgb * facing + _Edge.rgb * smoothstep(0.90, 1.0, above) * 0.25 * (1.0 - _IsRoof) + _Edge.rgb * 0.22 * _IsRoof * above;
    if (_IsRoof < 0.5)
    {
        vec2 wall = vec2(abs(normal.x) > 0.5 ? v_Local.z : v_Local.x, v_Local.y) + 0.5;
        vec2 rooms = wall * vec2(4.0, 5.0);
        vec2 place = fract(rooms);
        float pick = fract(sin(dot(floor(rooms) + v_Data.xy * 37.0, vec2(12.99, 78.23))) * 43758.5);
        float window = step(0.28, place.x) * step(place.x, 0.72) * step(0.30, place.y) * step(place.y, 0.72) * step(0.62, pick) * step(abs(normal.y), 0.5);
        vec3 lamp = mix(vec3(0.95, 0.58, 0.28), vec3(1.0, 0.80, 0.45), _Fever) * (0.4 + 0.3 * fract(pick * 7.0) + 0.25 * _Fever + 0.45 * step(0.5, fract(pick * 23.0)) * u_Bands.z);
        color = mix(color, lamp, window);
    }
    o_Color = Fog(vec4(mix(_Foot.rgb, color, _IsRoof > 0.5 ? 1.0 : smoothstep(0.0, 0.5, above)), 1.0));
}
