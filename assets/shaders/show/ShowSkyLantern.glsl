// A ribbed paper lantern that floats up, with its flame inside and a dark ring at its mouth.
#pragma blend alpha
#pragma cull none
void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    vec2 round = pow(abs(p / vec2(0.7, 0.9)), vec2(2.4));
    float paper = clamp((1.0 - round.x - round.y) * 5.0, 0.0, 1.0) * step(abs(p.y), 0.8);
    float glow = exp(-3.0 * dot(p * vec2(1.2, 0.8), p)) * (0.9 + 0.4 * u_Bands.y);
    vec3 color = v_Color.rgb * (0.5 + 0.12 * step(0.3, fract(p.y * 4.0)) + 0.3 * glow) + vec3(0.42, 0.34, 0.16) * glow;
    o_Color = Premultiply(vec4(mix(color, vec3(0.2, 0.07, 0.1), step(0.68, abs(p.y))), v_Color.a * paper));
}
