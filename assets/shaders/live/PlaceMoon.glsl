// What hangs in the sky. It lies in the picture's own plane, so that it is round wherever it stands.
#pragma queue 2415
#pragma blend alpha
#pragma cull none
#pragma vertex
uniform vec4 _Moon = vec4(0.20, 0.17, 0.0, 0.0); // height and size, both as parts of its distance
void main()
{
    PlaceVertex();
    vec3 middle = ToWorld(vec3(0.0));
    float away = distance(middle.xz, u_Camera.xz);
    vec3 right = vec3(u_View[0][0], u_View[1][0], u_View[2][0]);
    vec3 up = vec3(u_View[0][1], u_View[1][1], u_View[2][1]);
    v_World = middle + (vec3(0.0, _Moon.x, 0.0) + (right * a_Position.x + up * a_Position.y) * _Moon.y) * away;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);

    // Notes come into view in the middle of the picture's upper edge: there it only shimmers through.
    // It hangs there four times; a very wide window, which could show two of them, keeps the one further inside.
    vec3 seen = (u_View * vec4(middle + vec3(0.0, _Moon.x * away, 0.0), 1.0)).xyz;
    float aside = abs(seen.x / seen.z);
    v_Normal = vec3(mix(0.2, 1.0, smoothstep(0.1, 0.2, aside)) * (1.0 - smoothstep(0.98, 1.08, aside)));
}
#pragma fragment
uniform sampler2D _MainTex;
#pragma include Place

void main()
{
    // The disc takes the middle; around it there is room for its light.
    vec2 at = v_Uv * 2.0 - 1.0;
    float halo = max(1.0 - length(at), 0.0);
    vec4 disc = texture(_MainTex, vec2(0.875, 0.75) + clamp(at, -0.49, 0.49) * vec2(0.25, 0.5)) * step(max(abs(at.x), abs(at.y)), 0.485);
    o_Color = disc + vec4(_Light.rgb * halo * halo * 0.20, 0.0) * (1.0 - disc.a);
    o_Color *= v_Normal.x;
}
