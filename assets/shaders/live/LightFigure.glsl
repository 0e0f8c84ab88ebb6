// A figure of the light grid: it glows in the colour that it is given.
uniform vec4 Color_1803ECD0 = vec4(0.02, 0.02, 0.02, 1.0);

void main()
{
    o_Color = vec4(Color_1803ECD0.rgb + 0.08 * Light(v_Normal), 1.0);
}
