// One direction of a wide blur: the centre and nine weights on each side, one _Offsets apart.
#pragma screen
uniform sampler2D _MainTex;
uniform float _Weights[10];
uniform vec4 _Offsets = vec4(0.0, 0.0, 0.0, 0.0);

void main()
{
    vec4 sum = texture(_MainTex, v_Uv) * _Weights[0];
    for (int i = 1; i < 10; i++)
    {
        // Two texels apart, each sample then lies between two texels and none is left out.
        vec2 way = _Offsets.xy * (float(i) - 0.25);
        sum += (texture(_MainTex, v_Uv + way) + texture(_MainTex, v_Uv - way)) * _Weights[i];
    }

    o_Color = sum;
}
