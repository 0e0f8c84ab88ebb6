// Everything far away in one go: stars and a moon, hills before the last light, and below them the lights of the town.
// The town lies on a plane of its own, so it passes below while the camera flies.
// This fills the whole screen, so it counts every sine: stars and town share their points, all haze comes from one curve.
#pragma queue 2400
uniform vec4 _Top = vec4(0.030, 0.022, 0.110, 1.0);
uniform vec4 _Low = vec4(0.150, 0.070, 0.300, 1.0);
uniform vec4 _Dusk = vec4(0.62, 0.24, 0.44, 1.0);
uniform vec4 _Ground = vec4(0.042, 0.028, 0.120, 1.0);
uniform vec4 _Lights = vec4(1.0, 0.66, 0.34, 1.0);
uniform float _Depth = 3.2; // how far the town lies below the lane's own height
uniform float _Fever = 0.0;
uniform float _Flash = 0.0;

#pragma vertex
void main()
{
    PlaceVertex();

    // Away from the middle a camera draws everything round as an oval. Measured in the picture's own plane the moon
    // stays a disc: x and y tell how far a point is beside it, z how far ahead.
    const vec3 moon = vec3(0.3244, 0.1854, 0.9276);
    vec3 ahead = mat3(u_View) * (v_World - u_Camera.xyz);
    vec3 there = mat3(u_View) * moon;
    v_Normal = there.z < 0.0 ? vec3(ahead.xy - there.xy / there.z * ahead.z, -ahead.z) : vec3(1.0, 0.0, 0.0);
}
#pragma fragment
#pragma include Points

void main()
{
    vec3 way = normalize(v_World - u_Camera.xyz);
    float up = way.y;
    float isSky = step(0.0, up);
    float haze = exp(-abs(up) * 2.6);
    float thick = haze * haze * haze;

    vec2 wave = vec2(sin(way.x * 5.0 + 1.0), sin(way.z * 9.0));
    float ridge = 0.045 + 0.020 * wave.x + 0.014 * wave.y;
    float behind = 0.090 - 0.012 * wave.x + 0.020 * wave.y;

    vec2 town = u_Camera.xz + way.xz / max(-up, 0.02) * _Depth;
    float lights = Points(mix(town * 1.1, way.xz / (up + 0.25) * 26.0, isSky), mix(0.62, 0.22, isSky), mix(0.13, 0.10, isSky));

    vec3 dusk = mix(_Dusk.rgb, vec3(0.95, 0.50, 0.32), _Fever);
    vec3 color = mix(_Top.rgb, _Low.rgb, haze) + dusk * thick * (0.42 + 0.35 * _Fever);
    color += vec3(0.75, 0.75, 1.0) * lights * smoothstep(0.08, 0.3, up);

    float lit = max(v_Normal.z * inversesqrt(dot(v_Normal, v_Normal)), 0.0);
    float halo = lit * lit;
    halo *= halo;
    halo *= halo;
    halo *= halo;
    float shine = halo * halo;
    shine *= shine;
    shine *= shine;
    shine *= shine;
    color += vec3(0.95, 0.84, 0.88) * (smoothstep(0.99930, 0.99945, lit) * 0.5 + shine * 0.20 + halo * 0.08);

    vec3 land = _Ground.rgb + (dusk * 0.10 + _Low.rgb * 0.35) * thick;
    land += mix(_Lights.rgb, vec3(1.0, 0.8, 0.5), _Fever) * lights * smoothstep(0.01, 0.07, -up) * (1.0 - smoothstep(0.16, 0.36, -up)) * (1.1 + 0.5 * _Fever);

    color = mix(color * 0.35 + _Low.rgb * 0.45 + dusk * 0.10, color, smoothstep(behind - 0.003, behind + 0.003, up));
    color = mix(land, color, smoothstep(ridge - 0.003, ridge + 0.003, up));
    o_Color = vec4(color + vec3(0.30, 0.18, 0.10) * _Flash, 1.0);
}
