// A lane of light that runs towards the viewer: dashes between two bright edges.
#pragma blend alpha
#pragma cull none
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Speed = 1.0;
uniform float _Dashes = 12.0;
uniform float _Edge = 0.06;

void main()
{
    float run = fract(v_Uv.y * _Dashes + u_Time.x * _Speed);
    float side = abs(v_Uv.x * 2.0 - 1.0);
    float edge = smoothstep(1.0 - _Edge * 2.0, 1.0 - _Edge, side);
    float dash = (1.0 - smoothstep(0.1, 0.14, side)) * step(run, 0.5);
    float far = 1.0 - v_Uv.y;
    float alpha = clamp(edge + dash * 0.8 + 0.12, 0.0, 1.0) * far;
    o_Color = Premultiply(vec4(v_Color.rgb * _Color.rgb, v_Color.a * _Color.a * alpha));
}
