// Shrinks the picture, weighted by how far it is out of focus, so that sharp things do not bleed into the blur.
#pragma screen
uniform sampler2D _MainTex;
uniform sampler2D _Depth;
uniform vec4 _Step;
uniform vec4 _Focus;

vec4 Pick(vec2 place)
{
    float blur = abs(_Focus.x + _Focus.y * texture(_Depth, place).r) * _Focus.z;
    return vec4(texture(_MainTex, place).rgb, 1.0) * min(blur * 4.0, 1.0);
}

void main() { o_Color = (Pick(v_Uv - _Step.xy) + Pick(v_Uv + _Step.xy)) * 0.5; }
