// A beam from the object's place, turned to the camera about its own axis. It swings by the song's beat, so a pause holds it, and glitters with cymbals.
#pragma blend additive
#pragma cull none
#pragma vertex
out vec4 v_Beam; // distance from the axis, half the width there, brightness
uniform vec4 _Swing = vec4(0.4, 0.2, 0.0, 0.0); // fan, swing, neighbours swing against each other, flashes
uniform vec4 _Shape = vec4(1.0, 11.0, 1.0, 0.0); // up (1) or down (-1), length, half the width at the end, lean towards the audience
uniform float _Idle = 0.0;                       // swings a second without music

void main()
{
    PlaceVertex();
    vec3 lamp = ToWorld(vec3(0.0));
    float number = floor(abs(lamp.x) / 2.0);
    float against = mix(1.0, sign(lamp.x), _Swing.z);
    float clock = _Idle > 0.0 ? u_Time.x * _Idle * 6.283 : u_Time.z * 0.7854;
    float angle = _Swing.x * lamp.x / 5.0 + _Swing.y * against * cos(clock + number * 0.5);
    vec3 way = normalize(vec3(sin(angle), _Shape.x * cos(angle), -_Shape.w));
    vec3 side = normalize(cross(way, u_Camera.xyz - lamp));
    float width = mix(0.09, 1.0, a_Uv.y) * _Shape.z;
    v_World = lamp + way * a_Uv.y * _Shape.y + side * (a_Uv.x * 2.0 - 1.0) * width;
    v_Beam = vec4((a_Uv.x * 2.0 - 1.0) * width, width, 1.0 - _Swing.w * fract(u_Time.z * 0.5 + number * 0.5), 0.0);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
in vec4 v_Beam;
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _Level = 1.0;

void main()
{
    float across = v_Beam.x / v_Beam.y;
    float core = max(1.0 - across * across, 0.0);
    float near = 1.0 - v_Uv.y;
    float light = core * near * (0.30 + 0.6 * near * near * near) * v_Beam.z * _Level * (0.82 + 0.4 * u_Bands.w);

    // One that passes right by the camera would end in a hard edge where the near plane cuts it.
    light *= smoothstep(0.6, 3.0, distance(v_World, u_Camera.xyz));
    o_Color = vec4((_Color.rgb + core * near * near * 0.35) * light, 0.0);
}
