// The jacket beats in the middle of a wall of tiles, through which light runs outwards.
#pragma include MonitorFrame
uniform sampler2D _Tex_Jacket;
uniform vec4 _GridColor;

void main()
{
    vec2 p = Centered();
    vec2 tile = floor(p * 9.0 + 0.5), inside = abs(p * 9.0 - tile);
    float wave = Pulse(u_Time.z - (abs(tile.x) + abs(tile.y) * 0.6 - 4.0) * 0.09);
    float lamp = smoothstep(0.46, 0.36, max(inside.x, inside.y));
    vec3 wall = textureLod(_Tex_Jacket, tile / vec2(25.0, 12.0) + 0.5, 4.0).rgb * 0.45 + _GridColor.rgb * (0.1 + 0.6 * wave);
    vec3 color = mix(vec3(0.06, 0.04, 0.16), wall, lamp);

    vec2 q = p * (1.2 - 0.05 * Pulse(u_Time.z));
    float edge = length(max(abs(q) - 0.44, 0.0)) - 0.06, pixel = fwidth(v_Uv.y);
    color *= 0.3 + 0.7 * smoothstep(0.0, 0.2, edge);
    color = mix(vec3(1.0, 0.98, 0.95), color, clamp((edge - 0.015) / pixel, 0.0, 1.0));
    Finish(mix(texture(_Tex_Jacket, q + 0.5).rgb, color, clamp(edge / pixel + 1.0, 0.0, 1.0)));
}
