// A film in the sky, as far away as the sky: it turns with the camera. One picture covers a quarter of the horizon.
// It comes just before the sky, which it hides.
#pragma queue 2399
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Share = vec4(1.0); // how much of the texture is picture, across and up: the rest are empty borders

void main()
{
    vec3 way = v_World - u_Camera.xyz;
    float across = clamp(fract(atan(way.x, way.z) * 0.63662 + 0.5), 0.004, 0.996);
    float up = clamp(atan(way.y, length(way.xz)) * 1.13 + 0.08, 0.004, 0.996);
    vec3 film = texture(_MainTex, (vec2(across, up) - 0.5) * _Share.xy + 0.5).rgb;

    // The far seats rise before the lower sky: pale clouds there would leave their lights in the air.
    o_Color = vec4(film * mix(0.22, 1.0, smoothstep(0.12, 0.42, up)), 1.0);
}
