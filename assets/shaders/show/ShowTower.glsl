// A dark tower beside the stage. Its lamps measure the music: each column one band.
uniform vec4 _Base = vec4(0.05, 0.035, 0.13, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);

void main()
{
    float column = clamp(floor((v_Uv.x - 0.1) * 5.0), 0.0, 3.0);
    float level = 0.06 + 0.9 * u_Bands[int(column)];
    float lamp = step(abs(v_Uv.x - 0.5), 0.4) * step(0.16, fract((v_Uv.x - 0.1) * 5.0)) * step(0.4, fract(v_Uv.y * 20.0));
    float edge = step(0.46, abs(v_Uv.x - 0.5));
    o_Color = Fog(vec4(_Base.rgb + _Wash.rgb * (lamp * (0.08 + 0.9 * step(v_Uv.y, level)) + edge * 0.2), 1.0));
}
