// The light of a hit: a flash, a ring that runs outwards, and splinters. Each glyph brings: how many splinters, how strong, and how far it has come.
#pragma blend additive
#pragma cull none

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float r = length(p);
    float t = v_Data.z;
    float left = 1.0 - t;
    float opened = 1.0 - left * left * left;

    // It starts at the size of the marker and at full strength: the frame of the press is the brightest.
    float ring = max(1.0 - abs(r - (0.42 + 0.45 * opened)) / (0.015 + 0.07 * left), 0.0);

    float turn = (atan(p.y, p.x) / 6.28318 + 0.5) * v_Data.x;
    float pick = fract(sin(floor(turn) * 12.9898 + v_Data.x) * 43758.5453);
    float across = abs(fract(turn) - 0.5) * 6.28318 * r / max(v_Data.x, 1.0);
    float tip = (0.62 + 0.16 * pick) + 0.21 * opened;
    float splinter = max(1.0 - across / 0.03, 0.0) * smoothstep(tip - 0.4 * left - 0.03, tip, r) * step(r, tip) * step(0.5, v_Data.x);

    // It keeps to the marker and is soon over: in a quick run the next note is there a tenth of a second later.
    float flash = max(1.0 - r * 1.7, 0.0) * pow(left, 7.0) * 1.7;
    float light = (ring * 1.2 + splinter * 1.8) * left + flash;
    o_Color = vec4(mix(v_Color.rgb, vec3(1.0), min(flash * flash * 0.4 + splinter * 0.3, 1.0)) * (light * v_Data.y * v_Color.a), 0.0);
}
