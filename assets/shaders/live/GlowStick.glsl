// A light that somebody in the audience waves with the beat.
#pragma blend additive
#pragma cull none
#pragma vertex
void main()
{
    PlaceVertex();
    vec3 at = vec3(i_World0.w, i_World1.w, i_World2.w);
    float size = length(vec3(i_World0.x, i_World1.x, i_World2.x));
    vec3 right = vec3(u_View[0][0], u_View[1][0], u_View[2][0]);
    float swing = sin((u_Time.z + i_Data.x * 0.18) * 3.14159) * 0.5;
    vec3 tip = normalize(vec3(0.0, 1.0, 0.0) + right * swing);
    vec3 side = normalize(cross(tip, vec3(u_View[0][2], u_View[1][2], u_View[2][2])));
    v_World = at + (side * a_Position.x * 0.5 + tip * (a_Position.y + 0.5) * 1.6) * size;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform float _Fever = 0.0;

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float core = max(1.0 - length(vec2(p.x, p.y * p.y * p.y)), 0.0);
    vec3 tint = mix(v_Color.rgb, vec3(1.0, 0.72, 0.28), _Fever * 0.8);
    o_Color = vec4(tint * core * core * (0.7 + 0.6 * _Fever) * v_Color.a, 0.0);
}
