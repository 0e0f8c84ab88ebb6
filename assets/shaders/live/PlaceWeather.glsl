// What falls or rises through the air of a song's place: rain, snow, petals, embers. More of it comes with the combo.
#pragma blend additive
#pragma cull none
#pragma vertex
uniform vec4 _Air = vec4(0.1, 0.2, 1.0, 1.0); // falls this often a beat, sways, width, height
uniform float _Warmth = 0.0;
void main()
{
    PlaceVertex();
    // All corners stand in the middle; the normal brings size, a picked number and the side of the lane.
    float pick = a_Normal.y;
    float fall = fract(pick * 7.0 - u_Time.z * _Air.x * (0.8 + 0.4 * pick));
    vec3 right = vec3(u_View[0][0], 0.0, u_View[2][0]);
    vec3 at = vec3(a_Position.x, u_Camera.y - 2.0 + fall * 5.0, a_Position.z) + right * _Air.y * sin(u_Time.z * 0.8 + pick * 40.0);
    float shown = smoothstep(1.6, 3.2, distance(at, u_Camera.xyz)) * smoothstep(0.0, 0.12, fall) * (1.0 - smoothstep(0.85, 1.0, fall)) * step(fract(pick * 29.0), 0.45 + 0.55 * _Warmth);
    v_World = at + (right * (a_Uv.x - 0.5) * _Air.z + vec3(0.0, a_Uv.y - 0.5, 0.0) * _Air.w) * a_Normal.x * step(0.01, shown);
    v_Color.a *= shown;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform vec4 _AirColor = vec4(1.0, 1.0, 1.0, 0.6);

void main()
{
    float near = max(1.0 - length(v_Uv * 2.0 - 1.0), 0.0);
    o_Color = vec4(_AirColor.rgb * near * (0.5 + near) * _AirColor.a * v_Color.a, 0.0);
}
