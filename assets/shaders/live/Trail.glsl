// What the marker leaves behind: bright in the middle, eaten away by _Dissolve.
#pragma blend additive
#pragma cull none
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Dissolve = 0.0;

void main()
{
    float side = 1.0 - abs(v_Uv.y * 2.0 - 1.0);
    float left = max(1.0 - v_Uv.x - _Dissolve, 0.0);
    o_Color = vec4(v_Color.rgb * _Color.rgb * (side * left * smoothstep(0.0, 0.16, v_Uv.x) * v_Color.a * _Color.a), 0.0);
}
