// The light of a hit: a ring that runs outwards, rays and sparks. Each glyph brings: how many rays, how strong, and how far it has come.
#pragma blend additive
#pragma cull none

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float r = length(p);
    float t = v_Data.z;
    float rays = v_Data.x;
    float left = 1.0 - t;
    float ring = max(1.0 - abs(r - (0.30 + 0.55 * sqrt(t))) / (0.015 + 0.09 * left), 0.0);
    float turn = atan(p.y, p.x) / 6.28318 * rays;
    float beam = max(1.0 - abs(fract(turn) - 0.5) * (3.0 + 9.0 * t), 0.0);
    float reach = 0.35 + 0.6 * sqrt(t) * (0.75 + 0.25 * fract(floor(turn) * 0.618));
    float ray = beam * smoothstep(reach - 0.45, reach - 0.1, r) * (1.0 - smoothstep(reach - 0.06, reach, r)) * step(0.5, rays);
    float core = max(1.0 - r * 1.9, 0.0) * left * left * left;
    float light = (ring * 0.9 + ray * 1.1) * left + core * 1.3;
    o_Color = vec4(mix(v_Color.rgb, vec3(1.0), min(core + ring * left * 0.35, 1.0)) * (light * v_Data.y * v_Color.a), 0.0);
}
