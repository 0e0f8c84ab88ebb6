// The ring that closes on a note. Each glyph brings: light, how far it is still open, and its width.
#pragma blend alpha
#pragma cull none
uniform float _Closed = 0.42; // where the note's own rim lies
uniform float _Thickness = 0.014;
#pragma include LaneEnd

void main()
{
    float open = v_Data.z;
    float width = v_Data.w * _Thickness;
    float away = abs(length(v_Uv * 2.0 - 1.0) - mix(_Closed, 0.95, open));
    float soft = fwidth(away) * 1.5;
    float line = (1.0 - smoothstep(width, width + soft, away)) * step(0.0001, width);
    float near = 1.0 - open;
    vec3 color = mix(v_Color.rgb, vec3(1.0), v_Data.y * 0.7);
    o_Color = Premultiply(vec4(color, v_Color.a * line * near * near)) * LaneEnd();
}
