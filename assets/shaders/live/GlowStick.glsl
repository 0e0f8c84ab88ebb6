// A light that somebody in the audience raises with the beat; a wave runs through them all.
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
    vec3 up = vec3(u_View[0][1], u_View[1][1], u_View[2][1]);
    at.y += (0.03 + 0.05 * u_Bands.x) * abs(sin((u_Time.z + (at.x + at.z) * 0.15 + a_Normal.y * 0.2) * 3.14159));
    // What stands close to the camera would only cover the lane's surroundings with blots.
    float near = smoothstep(1.4, 3.2, distance(at, u_Camera.xyz));
    v_Color.a *= near;
    v_World = at + (right * corner.x + up * corner.y * 1.5) * size * step(0.01, near);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform float _Fever = 0.0;

void main()
{
    float light = max(1.0 - length(v_Uv * 2.0 - 1.0), 0.0);
    vec3 tint = mix(v_Color.rgb, vec3(1.0, 0.66, 0.24), _Fever * 0.85);
    o_Color = vec4((tint + light * light * 0.5) * light * light * (0.75 + 0.5 * _Fever) * v_Color.a, 0.0);
}
