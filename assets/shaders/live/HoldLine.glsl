// The band from a hold note to its end: a light body between bright edges.
#pragma blend alpha
#pragma cull none
uniform vec4 _Color = vec4(1.0, 0.83, 0.42, 1.0);
uniform float _LineWidth = 0.05;
#pragma include LaneEnd

void main()
{
    float side = abs(v_Uv.y * 2.0 - 1.0);
    float edge = smoothstep(0.62, 0.72, side) * (1.0 - smoothstep(0.94, 1.0, side));
    float beat = 1.0 - fract(u_Time.z);
    float body = 0.45 + 0.2 * beat * beat;
    vec3 color = mix(_Color.rgb, vec3(1.0), edge * 0.75);
    o_Color = Premultiply(vec4(color * v_Color.rgb, v_Color.a * _Color.a * max(edge, body * (1.0 - smoothstep(0.94, 1.0, side))))) * LaneEnd();
}
