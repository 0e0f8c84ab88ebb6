// A shape cut out of coloured paper, which turns over as it falls: a star, a cog, or a heart whose sides are bent up.
#pragma blend alpha
#pragma cull none
uniform float _Points = 5.0;
uniform float _Inner = 0.45; // how far out the paper reaches between the points
uniform float _Steep = 1.0;  // of the way from there to the points
uniform float _Hole = 0.0;
uniform float _Bend = 0.0;

void main()
{
    float turned = abs(fract(v_World.y * 0.4 + v_World.x * 0.3) * 2.0 - 1.0);
    vec2 p = (v_Uv * 2.0 - 1.0) / vec2(mix(0.4, 1.0, smoothstep(0.0, 0.5, turned)), 1.0);
    p.y += _Bend * (0.3 - abs(p.x));
    float point = clamp((abs(fract(atan(p.x, p.y) * 0.159155 * _Points) * 2.0 - 1.0) - 0.5) * _Steep + 0.5, 0.0, 1.0);
    float radius = length(p);
    float paper = clamp((mix(_Inner, 0.96, point) - radius) * 7.0 + 0.5, 0.0, 1.0) * step(_Hole, radius);
    o_Color = Premultiply(vec4(v_Color.rgb * (0.78 + 0.32 * turned), v_Color.a * paper));
}
