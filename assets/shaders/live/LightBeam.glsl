// A beam of light from the ground into the sky. It swings with the music and burns in the fever.
#pragma blend additive
#pragma cull none
#pragma vertex
void main()
{
    PlaceVertex();
    // All corners stand in the middle; the normal brings size, a picked number and the side of the lane.
    vec2 corner = a_Uv - 0.5;
    vec3 at = a_Position;
    float size = a_Normal.x;
    vec3 right = vec3(u_View[0][0], u_View[1][0], u_View[2][0]);
    float lean = a_Normal.z * (0.22 + 0.25 * sin(u_Time.z * 0.7854 + a_Normal.y * 6.28));
    float rise = corner.y + 0.5;
    v_World = at + (right * (corner.x * (0.03 + 0.16 * rise) - lean * rise) + vec3(0.0, 1.0, 0.0) * rise) * size;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform float _Fever = 0.0;

void main()
{
    float side = 1.0 - abs(v_Uv.x * 2.0 - 1.0);
    float rise = 1.0 - v_Uv.y;
    vec3 tint = mix(v_Color.rgb, vec3(1.0, 0.70, 0.36), _Fever);
    o_Color = vec4(tint * side * rise * rise * (0.07 + 0.14 * u_Bands.w + 0.30 * _Fever) * v_Color.a, 0.0);
}
