// The light of a hit: a flash, a ring that runs outwards, and splinters. Each glyph brings: how many splinters, how strong, and how far it has come.
#pragma blend additive
#pragma cull none

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float r = length(p);
    float t = v_Data.z;
    float left = 1.0 - t;
    float out1 = 1.0 - left * left * left;
    float ring = max(1.0 - abs(r - (0.28 + 0.62 * out1)) / (0.012 + 0.07 * left), 0.0);

    float turn = (atan(p.y, p.x) / 6.28318 + 0.5) * v_Data.x;
    float which = floor(turn);
    float pick = fract(sin(which * 12.9898 + v_Data.x) * 43758.5453);
    float across = abs(fract(turn) - 0.3 - 0.4 * pick) * 6.28318 * r / max(v_Data.x, 1.0);
    float tip = (0.45 + 0.5 * pick) * out1 + 0.2;
    float splinter = max(1.0 - across / 0.028, 0.0) * smoothstep(tip - 0.26 * left - 0.05, tip, r) * step(r, tip) * step(0.5, v_Data.x);

    float flash = max(1.0 - r * 1.7, 0.0) * left * left * left * left;
    // The marker runs on, so what stays behind must be gone soon.
    float soon = clamp(1.0 - t * 2.3, 0.0, 1.0);
    float light = ring * soon * smoothstep(0.0, 0.08, t) + splinter * soon * smoothstep(0.02, 0.10, t) * 2.2 + flash * 0.75;
    o_Color = vec4(mix(v_Color.rgb, vec3(1.0), min(flash + splinter * 0.5, 1.0)) * (light * v_Data.y * v_Color.a), 0.0);
}
