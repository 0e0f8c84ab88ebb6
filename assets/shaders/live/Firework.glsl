// Fireworks of the fever: each one bursts on beats of its own, high over the town. Without the fever they take no room at all.
#pragma blend additive
#pragma cull none
#pragma vertex
uniform float _Fever = 0.0;
void main()
{
    PlaceVertex();
    // All corners stand in the middle; the normal brings size, a picked number and the side of the lane.
    vec2 corner = a_Uv - 0.5;
    vec3 at = a_Position;
    float size = a_Normal.x * step(0.01, _Fever);
    vec3 right = vec3(u_View[0][0], u_View[1][0], u_View[2][0]);
    vec3 up = vec3(u_View[0][1], u_View[1][1], u_View[2][1]);
    v_Normal = a_Normal;
    v_World = at + (right * corner.x + up * corner.y) * size;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float beats = u_Time.z * 0.25 + v_Normal.y;
    float t = fract(beats) * 1.25;
    float shot = floor(beats);
    float left = clamp(1.0 - t, 0.0, 1.0);
    float opened = 1.0 - left * left * left;
    p.y += 0.12 * t * t;
    float r = length(p);
    float turn = (atan(p.y, p.x) / 6.28318 + 0.5) * 22.0;
    float pick = fract(sin((floor(turn) + shot * 5.0) * 12.9898) * 43758.5453);
    float across = abs(fract(turn) - 0.5) * r * 0.2856;
    float tip = opened * (0.62 + 0.34 * pick);
    float spark = max(1.0 - across / 0.014, 0.0) * smoothstep(tip - 0.34 * left - 0.04, tip, r) * step(r, tip);
    float glow = max(1.0 - r / max(opened, 0.05), 0.0) * 0.22;
    vec3 tint = mix(v_Color.rgb, vec3(1.0, 0.93, 0.75), spark * left);
    o_Color = vec4(tint * (spark * 1.25 + glow) * left * v_Color.a, 0.0);
}
