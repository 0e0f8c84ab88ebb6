// One picture of a sheet of sixteen. Each glyph brings: which one, and how brightly it is lit.
#pragma blend alpha
#pragma cull none
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Dim = 0.0;   // how much of it fades with the distance
uniform vec4 _Range = vec4(2.0, 6.0, 0.0, 0.0);
#pragma include LaneEnd

void main()
{
    vec2 cell = vec2(mod(v_Data.x, 4.0), 3.0 - floor(v_Data.x / 4.0));
    vec4 color = Tint(texture(_MainTex, (cell + v_Uv) * 0.25), v_Color * _Color);
    float far = smoothstep(_Range.x, _Range.y, 1.0 / gl_FragCoord.w);
    o_Color = vec4(color.rgb + color.a * v_Data.y * 0.4, color.a) * (1.0 - far * _Dim) * LaneEnd();
}
