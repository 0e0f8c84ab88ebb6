// The light that a lamp throws on the ground. It goes on together with its lamp.
#pragma blend additive
#pragma cull none
#pragma depth off
#pragma vertex
#pragma include Place
void main()
{
    PlaceVertex();
    float turn = fract(a_Normal.y * 17.0) * 0.7;
    float lit = smoothstep(turn, turn + 0.3, _Warmth * 1.05);
    vec3 foot = vec3(a_Position.x, u_Camera.y - _Depth, a_Position.z);
    float away = distance(foot.xz, u_Camera.xz);
    v_Normal = vec3(lit * smoothstep(3.0, 5.0, away) * (1.0 - smoothstep(14.0, 20.0, away)));
    v_World = foot + vec3(a_Uv.x - 0.5, 0.0, a_Uv.y - 0.5) * a_Normal.x * 1.5 * step(0.01, v_Normal.x);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
#pragma include Place

void main()
{
    float near = max(1.0 - length(v_Uv * 2.0 - 1.0), 0.0);
    o_Color = vec4(_Light.rgb * near * near * 0.34 * v_Normal.x, 0.0);
}
