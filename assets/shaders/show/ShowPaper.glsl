// A scrap of confetti that tumbles as it falls.
#pragma blend alpha
#pragma cull none
void main()
{
    vec2 p = abs(v_Uv * 2.0 - 1.0);
    float tumble = abs(fract(v_World.y * 0.9) * 2.0 - 1.0);

    // A scrap that falls right before the camera would be as large as a hero.
    float far = smoothstep(2.0, 3.2, distance(v_World, u_Camera.xyz));
    o_Color = Premultiply(vec4(v_Color.rgb * (0.75 + 0.35 * tumble), v_Color.a * far * step(p.y, 0.15 + 0.45 * tumble)));
}
