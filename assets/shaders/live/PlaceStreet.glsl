// The street that follows the lane through a song's place, down on the ground.
#pragma queue 2420
#pragma blend alpha
#pragma cull none
#pragma depth off
#pragma vertex
#pragma include Place
void main()
{
    PlaceVertex();
    v_World.y = u_Camera.y - _Depth;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform vec4 _Color = vec4(0.16, 0.10, 0.22, 0.8);
#pragma include Place

void main()
{
    float side = abs(v_Uv.x * 2.0 - 1.0);
    float kerb = smoothstep(0.86, 0.90, side) * (1.0 - smoothstep(0.96, 1.0, side));
    float body = 1.0 - smoothstep(0.96, 1.0, side);
    vec3 color = _Color.rgb * (0.7 + 0.5 * _Warmth) + _Light.rgb * kerb * (0.10 + 0.45 * _Warmth);
    o_Color = Premultiply(vec4(color, body * _Color.a * v_Color.a));
}
