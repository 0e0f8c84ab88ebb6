// A round gradient blended over the picture: 0 normal, 1 overlay, 2 screen, 3 multiply.
#pragma screen
#pragma variant Count BlendType
uniform sampler2D _MainTex;
uniform float CenterPosX = 0.0;
uniform float CenterPosY = 1.0;
uniform float Radius = 0.5;
uniform int BlendType = 0;
uniform vec4 Colors[10];
uniform float Points[10];
uniform int Count = 0;
uniform float _Aspect = 1.0;

void main()
{
    vec4 color = texture(_MainTex, v_Uv);
    float t = length((v_Uv - vec2(CenterPosX, CenterPosY)) * vec2(_Aspect, 1.0)) / max(Radius, 0.0001);
    vec4 flare = Count > 0 && Radius > 0.0 ? Colors[0] : vec4(0.0);
    for (int i = 1; i < 10; i++)
    {
        float share = clamp((t - Points[i - 1]) / max(Points[i] - Points[i - 1], 0.0001), 0.0, 1.0);
        flare = mix(flare, Colors[i], i < Count && Radius > 0.0 ? share : 0.0);
    }

    vec3 multiplied = color.rgb * flare.rgb;
    vec3 screened = color.rgb + flare.rgb - multiplied;
    vec3 overlaid = mix(2.0 * multiplied, 2.0 * screened - 1.0, step(0.5, color.rgb));
    vec3 blended = BlendType == 0 ? flare.rgb : BlendType == 1 ? overlaid : BlendType == 2 ? screened : multiplied;
    o_Color = vec4(mix(color.rgb, blended, flare.a), color.a);
}
