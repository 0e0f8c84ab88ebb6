// An emblem that beats in the middle, two that rock beside it, and a drifting pattern behind them.
#pragma include MonitorThree

void main()
{
    vec2 p = Centered();
    float beats = u_Time.z, rock = cos(beats * 3.14159);
    vec3 color = Over(Ground(), Tint(Shape(_03, Wrap(Turn(p, 20.0) * 3.5 + Swung(beats) * 0.25) / 3.5, 5.5), _C03));
    color = Over(color, Tint(Shape(_02, Turn(vec2(abs(p.x) - 0.88, p.y), rock * 16.0), 1.9), _C02));
    Show(Over(color, Tint(Shape(_01, Turn(p, rock * -7.0), 1.4 - 0.3 * Pulse(beats)), _C01)));
}
