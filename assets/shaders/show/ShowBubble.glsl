// A faint soap bubble with one highlight.
#pragma blend additive
#pragma cull none
void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float radius = length(p);
    float skin = smoothstep(0.55, 0.95, radius) * smoothstep(1.0, 0.92, radius) * 0.45 + smoothstep(0.25, 0.05, distance(p, vec2(-0.35, 0.4)));
    o_Color = vec4(v_Color.rgb * v_Color.a * skin, 0.0);
}
