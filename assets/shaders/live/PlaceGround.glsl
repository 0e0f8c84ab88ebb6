// The ground of a song's place. It is darkest near the camera, where the notes are.
// Drawn before the sky, which then costs nothing where the ground hides it.
#pragma queue 2400
#pragma cull none
uniform sampler2D _MainTex;
#pragma include Place

void main()
{
    float depth = 1.0 / gl_FragCoord.w;
    vec3 color = Wake(texture(_MainTex, v_World.xz * 0.22).rgb) * (0.6 + 0.4 * smoothstep(2.0, 9.0, depth));
    o_Color = vec4(mix(color, Mist(), smoothstep(4.0, 40.0, depth) * 0.92), 1.0);
}
