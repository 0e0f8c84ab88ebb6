// Declares the values of a height fog, for materials that store a preset. Drawn, it shows them: distance across, height upwards.
#pragma blend alpha
uniform vec4 _ColorStart = vec4(0.5, 0.75, 1.0, 1.0);
uniform vec4 _ColorEnd = vec4(0.45, 0.6, 0.75, 1.0);
uniform float _Intensity = 0.5;
uniform vec4 _Distance = vec4(5.0, 30.0, 0.0, 0.0);
uniform vec4 _Height = vec4(0.0, 3.0, 0.0, 0.0);

void main()
{
    float far = smoothstep(_Distance.x, _Distance.y, v_Uv.x * _Distance.y);
    float low = 1.0 - smoothstep(_Height.x, _Height.y, v_Uv.y * _Height.y);
    o_Color = Premultiply(vec4(mix(_ColorStart.rgb, _ColorEnd.rgb, far), far * low * _Intensity));
}
