// A paper lantern that hangs upright and turns to the camera, with its halo. It sways a little and breathes with the beat; some follow the bass, others the middle of the music.
#pragma blend alpha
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
    float sway = sin(u_Time.z * 1.5708 + a_Normal.y * 6.28) * 0.06;
    v_World = at + (right * (corner.x + sway * (0.5 - corner.y)) + up * corner.y) * size;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform float _Fever = 0.0;

void main()
{
    vec2 p = v_Uv * 2.0 - 1.0;
    float halo = max(1.0 - length(p), 0.0);
    vec2 body = p / vec2(0.36, 0.44);
    float r = length(body);
    float inside = 1.0 - smoothstep(0.94, 1.0, r);
    float ribs = 0.88 + 0.12 * cos(body.y * 16.0);
    float beat = 1.0 - fract(u_Time.z);
    float power = 0.74 + 0.1 * beat + 0.36 * mix(u_Bands.x, u_Bands.y, step(0.5, fract(v_Color.r * 91.0))) + 0.1 * _Fever;
    vec3 tint = mix(v_Color.rgb, vec3(0.55, 0.5, 1.0), _Fever * 0.5);
    vec3 paper = mix(tint * vec3(0.7, 0.42, 0.4), tint + vec3(0.16, 0.14, 0.08), 1.0 - r * r * 0.85) * ribs * power;
    float cap = step(0.86, abs(body.y)) * inside;
    paper = mix(paper, vec3(0.08, 0.04, 0.12), cap);
    o_Color = vec4(paper * inside + tint * halo * halo * 0.34 * power * (1.0 - inside), inside) * v_Color.a;
}
