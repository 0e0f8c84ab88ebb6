// The screen behind the heroes. One wave, whose direction _Waves mixes, runs over it with the beat.
// It counts from the stage's middle, so a set can put it together from several shapes.
#pragma include ShowShade
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _FrontColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _Base = vec4(0.035, 0.02, 0.10, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Waves = vec4(0.0, 16.0, 0.0, 0.0); // outwards, around, sideways, upwards
uniform vec4 _Style = vec4(0.0, 0.0, 1.0, 0.0);  // speed, bars, stars, ripples
uniform int _TexSwapper = 0; // while no song plays: rings, rays or petals
uniform float _Level = 0.5;
uniform float _Fever = 0.0;
uniform float _Flash = 0.0;

float Hash(vec2 p)
{
    vec3 q = fract(vec3(p.xyx) * 0.1031);
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

// A triangle wave from 0 to 1 and back.
float Zigzag(float x)
{
    return abs(fract(x) * 2.0 - 1.0);
}

void main()
{
    vec2 p = v_World.xy - vec2(0.0, 0.5);
    float beat = u_Time.z;
    float radius = length(p);
    float turn = atan(p.x, p.y) * 0.159155;

    vec4 waves = _TexSwapper == 1 ? vec4(0.55, 0.0, 0.0, 0.0) : _TexSwapper == 2 ? vec4(0.0, 16.0, 0.0, 0.0) : _TexSwapper == 3 ? vec4(0.4, 0.0, 0.0, 0.0) : _Waves;
    vec4 style = _TexSwapper == 0 ? _Style : vec4(0.25, 0.0, 0.5, _TexSwapper == 3 ? 1.0 : 0.0);
    float ripple = smoothstep(0.0, 1.0, Zigzag(waves.w > 0.0 ? p.x * 0.28 + beat * 0.25 : turn * 12.0));
    float phase = dot(waves, vec4(radius, turn, abs(p.x), p.y)) - beat * style.x + ripple * style.w * 0.45;
    float lines = smoothstep(0.5, 0.58, Zigzag(phase));

    float column = floor(abs(p.x) * 1.6 + 0.5);
    float band = mix(mix(u_Bands.x, u_Bands.y, clamp(column / 4.0, 0.0, 1.0)), mix(u_Bands.z, u_Bands.w, clamp(column / 4.0 - 2.0, 0.0, 1.0)), clamp(column / 4.0 - 1.0, 0.0, 1.0));
    float height = 1.0 + (0.5 + 0.5 * Hash(vec2(column, floor(beat * 2.0)))) * 6.5 * band;
    float bar = step(floor(p.y * 3.0) / 3.0, height - 1.0) * step(0.16, Zigzag(p.x * 1.6)) * step(0.2, fract(p.y * 3.0));
    lines = mix(lines, bar, style.y);

    vec2 cell = p * 1.25 - vec2(0.0, beat * 0.12);
    float pick = Hash(floor(cell));
    vec2 off = abs(fract(cell) - 0.3 - 0.4 * fract(pick * vec2(37.0, 91.0)));
    float star = max(1.0 - (off.x + off.y + 26.0 * off.x * off.y) * 3.6, 0.0) * step(pick, 0.55) * Zigzag(pick * 9.0 + beat * 0.25);

    // Darker where the heroes stand before it, so that they keep their outlines.
    float away = smoothstep(0.5, 6.0, length(p * vec2(0.75, 1.3)));
    vec3 back = max(_Color.rgb, _Wash.rgb * 0.7);
    vec3 front = max(_FrontColor.rgb, _Wash.rgb * 0.3);
    vec3 shade = Shade(back);
    vec3 ground = shade * (0.30 + 0.26 * away) + sqrt(shade) * 0.08;
    vec3 lit = mix(back, front, (0.3 + 0.6 * away) * smoothstep(0.4, 1.0, _Level)) * (0.68 + 0.18 * away + 0.2 * u_Bands.x);

    // Two colours that stand opposite each other mix to grey.
    lit = max(mix(vec3(dot(lit, vec3(0.3, 0.55, 0.15))), lit, 1.35), 0.0);
    vec3 color = mix(ground, lit, lines * min(_Level * 1.2, 1.0)) * _Level * (1.0 + 0.18 * _Fever) + _Base.rgb;
    color += (front * 0.7 + 0.5) * min(star * 2.0, 1.0) * max(style.z, _Fever);
    o_Color = vec4(color + vec3(0.35, 0.26, 0.14) * _Flash, 1.0);
}
