// The picture with its shine.
#pragma screen
uniform sampler2D _MainTex;
uniform sampler2D _Light;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);

void main()
{
    vec4 color = texture(_MainTex, v_Uv);
    o_Color = vec4(color.rgb + texture(_Light, v_Uv).rgb * _Color.rgb, color.a);
}
