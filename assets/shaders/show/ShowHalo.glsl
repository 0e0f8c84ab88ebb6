// A glow with slow rays above the wall.
#pragma blend additive
#pragma cull none
void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float glow = max(1.0 - length(p), 0.0);
    float rays = abs(fract(atan(p.x, p.y) * 3.183 + u_Time.z * 0.125) * 2.0 - 1.0);
    o_Color = vec4(v_Color.rgb * glow * (0.35 + 0.65 * rays), 0.0);
}
