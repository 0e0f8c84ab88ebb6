// Buildings and lamps of a song's place: pictures that stand on the ground and face the camera. The upper half of the sheet is
// what they are, the lower half their light; each piece goes on at a moment of its own as the combo grows.
#pragma blend alpha
#pragma cull none
#pragma vertex
uniform vec4 _Cells = vec4(0.0, 2.0, 22.0, 3.0); // first of the sheet's pictures, how many, and where pieces fade: far away and near
uniform vec4 _Drawn[3];   // what each of them takes of its cell: left, bottom, right, top
#pragma include Place
void main()
{
    PlaceVertex();
    // All corners stand in the middle; the normal brings size, a picked number and the side of the lane.
    float pick = a_Normal.y;
    vec3 right = vec3(u_View[0][0], 0.0, u_View[2][0]);
    vec3 foot = vec3(a_Position.x, u_Camera.y - _Depth, a_Position.z);
    float away = distance(foot.xz, u_Camera.xz);
    float shown = smoothstep(_Cells.w, _Cells.w * 1.5, away) * (1.0 - smoothstep(_Cells.z * 0.75, _Cells.z, away));
    float cell = _Cells.x + floor(pick * _Cells.y * 0.999);
    vec4 drawn = _Drawn[int(cell)];
    vec2 at = mix(drawn.xy, drawn.zw, a_Uv);
    v_World = foot + (right * (at.x - 0.5) + vec3(0.0, at.y, 0.0)) * a_Normal.x * step(0.01, shown);
    v_Uv = vec2((cell + at.x) * 0.25, 0.004 + at.y * 0.492);
    float turn = fract(pick * 17.0) * 0.7;
    v_Normal = vec3(smoothstep(turn, turn + 0.3, _Warmth * 1.05), smoothstep(5.0, 34.0, away) * 0.8, shown);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform sampler2D _MainTex;
#pragma include Place

void main()
{
    vec4 body = texture(_MainTex, v_Uv + vec2(0.0, 0.5));
    vec3 light = texture(_MainTex, v_Uv).rgb * v_Normal.x * (1.0 - 0.6 * v_Normal.y) * (0.70 + 0.3 * u_Bands.y);
    o_Color = vec4(mix(Wake(body.rgb), Mist() * body.a, v_Normal.y) + light, body.a) * v_Normal.z;
}
