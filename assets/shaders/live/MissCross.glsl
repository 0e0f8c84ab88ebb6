// A miss: a dark blot with a red cross, the only mark of the live that gives no light. Each glyph brings how far it has come.
#pragma blend alpha
#pragma cull none

void main()
{
    vec2 p = abs(v_Uv * 2.0 - 1.0);
    float away = length(p - vec2(min((p.x + p.y) * 0.5, 0.42)));
    float soft = fwidth(away);
    float stroke = 1.0 - smoothstep(0.12, 0.12 + soft, away);
    float rim = 1.0 - smoothstep(0.17, 0.17 + soft, away);
    float blot = (1.0 - smoothstep(0.6, 1.0, length(p))) * 0.7;

    // Darker than any note, as the next one of a quick run lies on it, and soon only a shade.
    vec3 color = mix(vec3(0.2, 0.0, 0.04), mix(v_Color.rgb * 0.8, v_Color.rgb * 0.45, stroke), rim);
    float left = 1.0 - v_Data.z;
    o_Color = Premultiply(vec4(color, max(rim, blot) * min(left * 3.3, 0.4 + 0.6 * left * left)));
}
