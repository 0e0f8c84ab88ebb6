// A lamp and the light that it throws up behind the heroes; bass makes it swell. A dark one can hardly be seen.
#pragma blend additive
#pragma cull none
uniform vec4 Color_1803ECD0 = vec4(0.02, 0.02, 0.02, 1.0);

void main()
{
    float across = v_Uv.x * 2.0 - 1.0;
    float beside = across / mix(0.35, 1.0, v_Uv.y);
    float rays = max(1.0 - beside * beside, 0.0) * (1.0 - v_Uv.y) * (1.0 - v_Uv.y) * (0.45 + 0.55 * u_Bands.x);
    float glass = smoothstep(1.0, 0.5, length(vec2(across * 3.0, (v_Uv.y - 0.08) * 14.0)));
    vec3 color = Color_1803ECD0.rgb;
    vec3 pale = mix(color, vec3(max(color.r, max(color.g, color.b))), 0.3);
    o_Color = vec4(pale * rays + mix(pale, vec3(pale.b + pale.r) * 0.6, 0.4) * glass, 0.0);
}
