// Shrinks the picture and keeps what is bright. Four samples a pixel keep small lights from flickering.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _Step;
uniform vec4 _Range;

vec3 Pick(vec2 place)
{
    vec3 color = texture(_MainTex, place).rgb;
    return color * smoothstep(_Range.x, _Range.y, max(color.r, max(color.g, color.b)));
}

void main() { o_Color = vec4((Pick(v_Uv - _Step.xy) + Pick(v_Uv + _Step.xy) + Pick(v_Uv + _Step.zy) + Pick(v_Uv + _Step.xw)) * 0.25, 1.0); }
