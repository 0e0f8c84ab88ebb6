// The light that falls on a hero: a sheet that turns to the camera and stands just behind the figure, which it must not veil.
#pragma blend additive
#pragma cull none
#pragma vertex
out vec4 v_Beam; // distance from the axis, half the width there, brightness
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);

void main()
{
    PlaceVertex();
    vec3 foot = ToWorld(vec3(0.0));
    float scale = distance(ToWorld(vec3(1.0, 0.0, 0.0)), foot);
    vec3 away = normalize(vec3(foot.x - u_Camera.x, 0.0, foot.z - u_Camera.z));
    float width = mix(1.0, 0.14, a_Uv.y) * scale * step(0.004, _Color.a);
    v_Color = _Color;
    v_Beam = vec4((a_Uv.x * 2.0 - 1.0) * width, width, 0.0, 0.0);
    v_World = foot + away * 0.5 + vec3(away.z, 0.0, -away.x) * v_Beam.x + vec3(0.0, a_Uv.y * 7.5, 0.0);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
in vec4 v_Beam;

void main()
{
    float across = v_Beam.x / v_Beam.y;
    float light = smoothstep(1.0, 0.55, abs(across)) * smoothstep(0.0, 0.1, v_Uv.y) * smoothstep(1.0, 0.75, v_Uv.y) * (0.2 + 0.25 * v_Uv.y);
    o_Color = vec4(v_Color.rgb * v_Color.a * light, 0.0);
}
