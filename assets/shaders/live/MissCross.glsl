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
    vec3 color = mix(vec3(0.2, 0.0, 0.04), mix(vec3(1.0, 0.9, 0.9), v_Color.rgb, stroke), rim);
    o_Color = Premultiply(vec4(color, max(rim, blot) * (1.0 - smoothstep(0.7, 1.0, v_Data.z))));
}
