// The picture's average light as its square root, blended into the single pixel that holds the earlier average.
#pragma screen
#pragma blend alpha
uniform sampler2D _MainTex;
uniform float _Share = 1.0;

void main()
{
    float sum = 0.0;
    for (int i = 0; i < 144; i++)
    {
        vec3 color = textureLod(_MainTex, (vec2(i % 16, i / 16) + 0.5) / vec2(16.0, 9.0), 0.0).rgb;
        sum += dot(color * color, vec3(0.2126, 0.7152, 0.0722));
    }
    o_Color = vec4(vec3(sqrt(sum / 144.0)), 1.0) * _Share;
}
