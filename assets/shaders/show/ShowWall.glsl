// The screen behind the heroes. One wave, whose direction _Waves mixes, runs over it with the beat.
// It counts from the stage's middle, so a set can put it together from several shapes.
#pragma include ShowShade
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _FrontColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _Base = vec4(0.035, 0.02, 0.10, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Waves = vec4(0.0, 16.0, 0.0, 0.0); // outwards, around, sideways, upwards
uniform vec4 _Style = vec4(0.0, 0.0, 1.0, 0.0);  // speed, figure, stars, ripples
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

// What a wall shows in place of lines: 0 is all ground, 1 all lit.
float Figure(int figure, vec2 p, float radius, float turn, float beat, float speed)
{
    float time = beat * speed;
    if (figure == 1) // bars that dance with the music
    {
        float column = floor(abs(p.x) * 1.6 + 0.5);
        float band = mix(mix(u_Bands.x, u_Bands.y, clamp(column / 4.0, 0.0, 1.0)), mix(u_Bands.z, u_Bands.w, clamp(column / 4.0 - 2.0, 0.0, 1.0)), clamp(column / 4.0 - 1.0, 0.0, 1.0));
        float height = 1.0 + (0.5 + 0.5 * Hash(vec2(column, floor(beat * 2.0)))) * 6.5 * band;
        return step(floor(p.y * 3.0) / 3.0, height - 1.0) * step(0.16, Zigzag(p.x * 1.6)) * step(0.2, fract(p.y * 3.0));
    }

    if (figure == 2) // tiles that change on the beat
    {
        vec2 tile = p * 0.9;
        vec2 side = abs(fract(tile) - 0.5);
        float pick = fract(Hash(floor(tile)) + floor(beat) * 0.381966);
        return step(max(side.x, side.y), 0.45) * (0.15 + 0.85 * smoothstep(0.45, 0.6, pick));
    }

    if (figure == 3) // scales, each of them in rings
    {
        float row = floor(p.y);
        float ring = 0.0;
        for (float i = 0.0; i < 4.0; i++)
        {
            float low = row - 2.0 + i;
            float away = length(vec2((fract(p.x * 0.28 + fract(low * 0.5)) - 0.5) * 3.5714, p.y - low));
            if (away < 1.7857)
            {
                ring = away;
                break;
            }
        }

        return smoothstep(0.45, 0.6, Zigzag(ring * 1.12 - time));
    }

    if (figure == 4) // stitches of a knitted band
    {
        vec2 stitch = floor(p * 3.2);
        float knit = Zigzag((stitch.x + 0.5) / 12.0) * 6.0 + Zigzag((stitch.y + 0.5) / 12.0) * 6.0 + floor(time * 4.0);
        vec2 side = abs(fract(p * 3.2) - 0.5);
        return step(2.0, mod(floor(knit), 4.0)) * step(abs(side.x - side.y), 0.34);
    }

    if (figure == 5) // comets that draw their tails upwards
    {
        vec2 way = vec2(p.x * 0.9 + p.y * 0.44, p.y * 0.9 - p.x * 0.44) * vec2(0.1, 0.95);
        float row = Hash(vec2(floor(way.y), 3.0));
        float tail = fract(way.x + row * 7.0 - time * (0.6 + row));
        return smoothstep(0.0, 0.06, 0.46 * tail - abs(fract(way.y) - 0.5));
    }

    if (figure == 6) // frills of a skirt, seen from below
    {
        float fold = abs(sin(turn * 75.4));
        return smoothstep(0.5, 0.56, Zigzag(radius * 0.42 + fold * 0.14 - time)) * (0.72 + 0.28 * fold);
    }

    if (figure == 7) // cogwheels, one within the other, that turn against each other
    {
        float wheel = floor(radius * 0.5 + 0.5);
        float tooth = step(0.5, fract(turn * (8.0 + 8.0 * wheel) + time * (mod(wheel, 2.0) * 2.0 - 1.0)));
        return step(0.5, Zigzag(radius * 0.5 + 0.12 * tooth));
    }

    if (figure == 8) // flames
    {
        float tongue = Zigzag(p.x * 0.32) * 1.5 + Zigzag(p.x * 0.81 + 0.3 + 0.1 * sin(beat * 1.57)) * 0.8;
        return smoothstep(0.45, 0.55, Zigzag((p.y - tongue * 1.4) * 0.28 - time));
    }

    if (figure == 9) // rain
    {
        float column = floor(p.x * 2.6);
        float row = Hash(vec2(column, 5.0));
        float drop = fract(p.y * 0.13 + row * 9.0 + time * (0.7 + row));
        return step(drop, 0.4) * (1.0 - drop * 2.5) * step(0.18, Zigzag(p.x * 2.6));
    }

    if (figure == 11) // a sunburst between arches of light bulbs
    {
        return step(0.5, fract(turn * 18.0 + 0.25)) * step(0.3, abs(fract(radius * 0.7) - 0.5) * 1.43) * (0.6 + 0.4 * step(0.5, fract(radius * 0.35)));
    }

    // Hearts, one within the other.
    vec2 side = vec2(abs(p.x), p.y - 1.4);
    return smoothstep(0.5, 0.56, Zigzag(length(vec2(side.x, side.y * 1.1 - side.x * 0.75)) * 0.36 - time));
}

// Light bulbs on arches around the stage. Every third of them is lit, another one on each beat.
float Bulbs(float radius, float turn, float beat)
{
    float arch = floor(radius * 0.7);
    float place = turn * 3.0 * floor(4.5 * arch + 3.0);
    float away = length(vec2((fract(place) - 0.5) * 0.66, radius - (arch + 0.5) * 1.42857));
    return (smoothstep(0.17, 0.11, away) + 0.3 * smoothstep(0.42, 0.1, away)) * (mod(floor(place) + floor(beat), 3.0) < 0.5 ? 0.5 : 0.17);
}

void main()
{
    vec2 p = v_World.xy - vec2(0.0, 0.5);
    float beat = u_Time.z;
    float radius = length(p);
    float turn = atan(p.x, p.y) * 0.159155;

    vec4 waves = _TexSwapper == 1 ? vec4(0.55, 0.0, 0.0, 0.0) : _TexSwapper == 2 ? vec4(0.0, 16.0, 0.0, 0.0) : _TexSwapper == 3 ? vec4(0.4, 0.0, 0.0, 0.0) : _Waves;
    vec4 style = _TexSwapper == 0 ? _Style : vec4(0.25, 0.0, 0.5, _TexSwapper == 3 ? 1.0 : 0.0);
    int figure = int(style.y + 0.5);
    float lines, accent;
    if (figure > 0)
    {
        accent = 0.75;
        lines = Figure(figure, p, radius, turn, beat, style.x);
    }
    else
    {
        accent = 0.3;
        float ripple = smoothstep(0.0, 1.0, Zigzag(waves.w > 0.0 ? p.x * 0.28 + beat * 0.25 : turn * 12.0));
        float phase = dot(waves, vec4(radius, turn, abs(p.x), p.y)) - beat * style.x + ripple * style.w * 0.45;
        lines = smoothstep(0.5, 0.58, Zigzag(phase));
    }

    vec2 cell = p * 1.25 - vec2(0.0, beat * 0.12);
    float pick = Hash(floor(cell));
    vec2 off = abs(fract(cell) - 0.3 - 0.4 * fract(pick * vec2(37.0, 91.0)));
    float star = max(1.0 - (off.x + off.y + 26.0 * off.x * off.y) * 3.6, 0.0) * step(pick, 0.55) * Zigzag(pick * 9.0 + beat * 0.25);
    star = figure == 11 ? Bulbs(radius, turn, beat) : star;

    // Darker where the heroes stand before it, so that they keep their outlines.
    float away = smoothstep(0.5, 6.0, length(p * vec2(0.75, 1.3)));
    vec3 back = max(_Color.rgb, _Wash.rgb * 0.7);
    vec3 front = max(_FrontColor.rgb, _Wash.rgb * 0.3);
    vec3 shade = Shade(back);
    vec3 ground = shade * (0.30 + 0.26 * away) + sqrt(shade) * 0.08;
    vec3 lit = mix(back, front, mix(accent, 0.9, away) * smoothstep(0.4, 1.0, _Level)) * (0.68 + 0.18 * away + 0.2 * u_Bands.x);

    // Two colours that stand opposite each other mix to grey.
    lit = max(mix(vec3(dot(lit, vec3(0.3, 0.55, 0.15))), lit, 1.35), 0.0);
    vec3 color = mix(ground, lit, lines * min(_Level * 1.2, 1.0)) * _Level * (1.0 + 0.18 * _Fever) + _Base.rgb;
    color += (front * 0.7 + (figure == 11 ? vec3(0.75, 0.42, 0.1) : vec3(0.5))) * min(star * 2.0, 1.0) * max(style.z, _Fever);
    o_Color = vec4(color + vec3(0.35, 0.26, 0.14) * _Flash, 1.0);
}
