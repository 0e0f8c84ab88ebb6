// A dark tower beside the stage, with a column of level lights.
uniform vec4 _Base = vec4(0.05, 0.035, 0.13, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);

void main()
{
    float level = 0.45 + 0.5 * (1.0 - fract(u_Time.z));
    float lamp = step(abs(v_Uv.x - 0.5), 0.3) * step(0.45, fract(v_Uv.y * 20.0));
    float edge = step(0.46, abs(v_Uv.x - 0.5));
    o_Color = Fog(vec4(_Base.rgb + _Wash.rgb * (lamp * (0.1 + 0.6 * step(v_Uv.y, level)) + edge * 0.2), 1.0));
}
