// The height fog where only sky lies behind it: a band around the camera that thins out above the horizon and reaches down behind the ground's edge.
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
uniform vec2 _Reach = vec2(4.5, 12.0); // above and below the camera

void main()
{
    float above = clamp(v_Local.y / _Reach.x, 0.0, 1.0);
    float band = 1.0 - above * above;
    float below = clamp((v_Local.y + _Reach.y) * 0.4, 0.0, 1.0);
    o_Color = Premultiply(vec4(u_GroundFogFar.rgb, band * band * below * u_GroundFogNear.w * 0.7));
}
