// Grey, turned brown by the strength and dimmed by the darkness; both run from 0 to 1.
#pragma screen
uniform sampler2D _MainTex;
uniform float _darkness = 0.0;
uniform float _strength = 0.0;

void main()
{
    vec4 color = texture(_MainTex, v_Uv);
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114)) * (1.0 - _darkness);
    o_Color = vec4(grey * mix(vec3(1.0), vec3(1.35, 1.02, 0.62), _strength), color.a);
}
