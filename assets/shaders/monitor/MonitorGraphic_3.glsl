// Three pictures in a row that light up one after the other, and all together on the fourth beat.
#pragma include MonitorThree

vec4 Lamp(sampler2D picture, vec4 tint, float number)
{
    float beat = mod(floor(u_Time.z), 4.0) + 1.0;
    float lit = beat == number || beat == 4.0 ? 0.4 + 0.6 * Pulse(u_Time.z) : 0.0;
    return Tint(Shape(picture, Centered() - vec2((number - 2.0) * 0.85, 0.0), 1.7 - 0.6 * lit), tint) * min(0.55 + lit, 1.0);
}

void main()
{
    vec3 color = Background();
#pragma each 1 2 3
    color = Over(color, Lamp(_0$, _C0$, $.0));
#pragma end
    ShowThree(color);
}
