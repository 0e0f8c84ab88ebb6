// All of the engine's post effects. An effect that is off is compiled out.
#pragma screen
#pragma variant _UsesFringe _UsesFocus _UsesShine _UsesExposure _Tonemapper _UsesGrade _UsesVignette _UsesGrain _UsesTrail
uniform int _UsesFringe;   // 2: with a spectrum
uniform int _UsesFocus;
uniform int _UsesShine;
uniform int _UsesExposure; // 2: metered
uniform int _UsesGrade;
uniform int _UsesVignette;
uniform int _UsesGrain;
uniform int _UsesTrail;
uniform sampler2D _MainTex;
uniform sampler2D _Spectrum;
uniform sampler2D _Depth;
uniform sampler2D _Blurred;
uniform sampler2D _Light;
uniform sampler2D _Average;
uniform sampler2D _History;
uniform float _Fringe;
uniform vec4 _Focus;    // blur = |x + y * depth| * z
uniform vec4 _Shine;    // colour, strength
uniform vec4 _Eye;      // least and most average light, key
uniform vec4 _Grade;    // saturation, contrast
uniform vec4 _Vignette; // colour, strength
uniform vec4 _Grain;    // strength, seed
uniform vec4 _Color = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _Exposure = 1.0;
uniform int _Tonemapper = 0;
uniform float _Trail = 0.0;

vec4 Read(sampler2D picture, vec2 place) { return textureLod(picture, place, 0.0); }

vec3 Fringe(vec3 middle)
{
    vec2 outward = v_Uv * 2.0 - 1.0;
    vec2 shift = outward * dot(outward, outward) * _Fringe * 0.5;
    vec3 outer = vec3(1.0, 0.0, 0.0), centre = vec3(0.0, 1.0, 0.0), inner = vec3(0.0, 0.0, 1.0);
    if (_UsesFringe == 2)
    {
        outer = Read(_Spectrum, vec2(0.17, 0.5)).rgb;
        centre = Read(_Spectrum, vec2(0.5, 0.5)).rgb;
        inner = Read(_Spectrum, vec2(0.83, 0.5)).rgb;
    }
    vec3 sum = Read(_MainTex, v_Uv - shift).rgb * outer + middle * centre + Read(_MainTex, v_Uv + shift).rgb * inner;
    return sum / max(outer + centre + inner, 0.001);
}

// The square stands in for the display's gamma.
vec3 Expose(vec3 color)
{
    float average = _Eye.x;
    if (_UsesExposure == 2)
    {
        float metered = Read(_Average, vec2(0.5)).r;
        average = clamp(metered * metered, _Eye.x, _Eye.y);
    }
    float gain = _Exposure * _Eye.z / average;
    vec3 light = color * color * gain;
    float white = max(gain, 1.0);
    if (_Tonemapper == 1) { light = light * (1.0 + light / (white * white)) / (1.0 + light); }
    else if (_Tonemapper == 2) { light = light * light * 1.25 / (light * light + 0.25 * light + 0.18) * 0.85 + light * 0.1; }
    else if (_Tonemapper == 3) { light = (1.0 - exp(-light)) / (1.0 - exp(-white)); }
    return sqrt(light);
}

void main()
{
    vec4 color = Read(_MainTex, v_Uv);
    if (_UsesFringe > 0) { color.rgb = Fringe(color.rgb); }
    if (_UsesFocus > 0)
    {
        float blur = min(abs(_Focus.x + _Focus.y * Read(_Depth, v_Uv).r) * _Focus.z, 1.0);
        vec4 blurred = Read(_Blurred, v_Uv);
        color.rgb = mix(color.rgb, blurred.rgb / max(blurred.a, 0.01), blur * min(blurred.a * 8.0, 1.0));
    }
    if (_UsesShine > 0)
    {
        // Bright pixels get less, so that faces and notes keep their colours.
        color.rgb += Read(_Light, v_Uv).rgb * _Shine.rgb * _Shine.a * (1.0 - 0.85 * max(color.r, max(color.g, color.b)));
    }
    if (_UsesExposure > 0) { color.rgb = Expose(color.rgb); }
    if (_UsesGrade > 0)
    {
        color.rgb = mix(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.rgb, _Grade.x);
        color.rgb = mix(vec3(0.5 * color.a), color.rgb, _Grade.y) * _Color.rgb;
    }
    if (_UsesVignette > 0)
    {
        vec2 outward = (v_Uv - 0.5) * _Vignette.a * 2.6;
        float open = max(1.0 - dot(outward, outward), 0.0);
        color = mix(vec4(_Vignette.rgb, 1.0), color, open * open * (3.0 - 2.0 * open));
    }
    if (_UsesGrain > 0)
    {
        vec3 cell = fract((floor(gl_FragCoord.xyx) + _Grain.y * vec3(37.0, 17.0, 37.0)) * 0.1031);
        cell += dot(cell, cell.yzx + 33.33);
        float noise = fract((cell.x + cell.y) * cell.z);
        color.rgb += (noise - 0.5) * _Grain.x * (0.12 * color.a + 0.3 * color.rgb);
    }
    if (_UsesTrail > 0) { color = mix(color, Read(_History, v_Uv), _Trail); }
    o_Color = color;
}
