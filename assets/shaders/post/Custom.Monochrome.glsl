#pragma screen
uniform sampler2D _MainTex;

void main()
{
    vec4 color = texture(_MainTex, v_Uv);
    o_Color = vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
