// Everything far away in one go, seen from inside a cylinder: sky, stars, and the skyline before them.
// The picture's upper half is the skyline, its lower half the light that it can give. It stands around the camera four times.
#pragma queue 2410
#pragma cull none
uniform sampler2D _MainTex;
uniform float _Stars = 0.5;
#pragma include Place
#pragma include Points

void main()
{
    float up = max(v_Local.y + 84.0, 0.0) / 150.0;
    float haze = exp(-up * 7.0);
    vec3 air = Horizon();
    vec3 color = mix(_Top.rgb, air, haze);
    color += vec3(0.80, 0.82, 1.0) * Points(vec2(v_Uv.x * 190.0, up * 30.0), _Stars * 0.4, 0.10) * (1.0 - haze);

    // A lane that runs straight ahead does not hide the middle of the picture.
    float across = 0.72 - v_Uv.x * 4.0;
    // The last row goes on upwards. Seen small it would mix with the first one, which is the ground of the lights.
    float rise = clamp(up / 0.2357, 0.004, 0.985) * 0.5;
    vec4 town = texture(_MainTex, vec2(across, rise + 0.5));
    vec3 lights = texture(_MainTex, vec2(across, rise)).rgb;

    // Lights go on from the middle of the skyline outwards.
    float far = abs(fract(across) - 0.5) * 1.6;
    float lit = clamp((_Warmth * 1.15 - far) * 3.3, 0.0, 1.0) * (0.85 + 0.3 * u_Bands.y) * clamp((0.23 - up) * 16.0, 0.0, 1.0);
    color = color * (1.0 - town.a) + Wake(town.rgb) + lights * lit;
    float low = haze * haze * haze;
    o_Color = vec4(mix(color, air * 0.5, 0.85 * low * low), 1.0);
}
