// Three rows of pictures that step along with the beat, the middle one against the others.
#pragma include MonitorThree

vec4 Row(sampler2D picture, vec4 tint, float row)
{
    vec2 p = Centered() - vec2(Swung(u_Time.z) * (abs(row) - 0.5) * 0.8, row * 0.31);
    return Tint(Shape(picture, vec2(Wrap(p * 2.5).x / 2.5, p.y), 3.7 - 0.5 * Pulse(u_Time.z)), tint);
}

void main()
{
    vec3 color = Background();
#pragma each 1 2 3
    color = Over(color, Row(_0$, _C0$, 2.0 - $.0));
#pragma end
    ShowThree(color);
}
