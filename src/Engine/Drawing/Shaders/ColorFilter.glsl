// Dims, tints and drains the colours of the whole picture.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _Blend = vec4(0.0, 0.0, 0.0, 0.0); // a colour laid over it, w: how much
uniform float _Saturation = 1.0;
uniform float _Contrast = 1.0;

void main()
{
    vec4 color = texture(_MainTex, v_Uv);
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    vec3 mixed = mix(vec3(grey), color.rgb, _Saturation);
    mixed = (mixed - 0.5) * _Contrast + 0.5;
    o_Color = vec4(mix(mixed * _Color.rgb, _Blend.rgb, _Blend.w), color.a);
}
