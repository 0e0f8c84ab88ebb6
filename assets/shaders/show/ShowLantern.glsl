// A ribbed paper lantern, lit from inside. Its flame breathes with the warm middle of the music.
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);

void main()
{
    float facing = max(dot(normalize(v_Normal), normalize(u_Camera.xyz - v_World)), 0.0);
    float paper = step(abs(v_Uv.y - 0.5), 0.34) * (0.86 + 0.14 * step(0.25, fract(v_Uv.y * 11.0)));
    vec3 lit = v_Color.rgb * (0.55 + 0.35 * facing) + _Color.rgb * facing * facing * 0.45;
    lit *= 0.84 + 0.34 * u_Bands.y;
    o_Color = vec4(mix(vec3(0.08, 0.05, 0.16), lit, paper), 1.0);
}
