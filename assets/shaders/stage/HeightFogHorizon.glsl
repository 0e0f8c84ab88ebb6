// The height fog where only sky lies behind it: a band around the camera, thickest at the horizon.
#pragma blend alpha
#pragma cull none
#pragma queue 2500

// The band is a cylinder's wall: its two caps are collapsed.
#pragma vertex
void main()
{
    PlaceVertex();
    gl_Position *= step(abs(a_Normal.y), 0.5);
}
#pragma fragment

void main()
{
    float away = v_Uv.y * 2.0 - 1.0;
    float band = 1.0 - away * away;
    o_Color = Premultiply(vec4(u_GroundFogFar.rgb, band * band * u_GroundFogNear.w * 0.7));
}
