// A round patch on the floor that fades towards its edge: a shadow, or the pool of a spot light.
#pragma blend alpha
#pragma depth test
uniform vec4 _Color = vec4(0.05, 0.03, 0.16, 0.4);

void main()
{
    float cover = smoothstep(0.5, 0.22, length(v_Uv - 0.5));
    o_Color = Premultiply(vec4(_Color.rgb * v_Color.rgb, _Color.a * v_Color.a * cover));
}
