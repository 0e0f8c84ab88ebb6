// A side monitor: a landscape that passes with the beat, a sprite sheet, or in the fever the video of pen lights.
#pragma include MonitorFrame
#pragma include MonitorSheet
#pragma variant _ShowsSheet _FeverSwitch
uniform int _ShowsSheet = 0;
uniform int _FeverSwitch = 0;
uniform sampler2D _Moutain;
uniform sampler2D _Cloud;
uniform sampler2D _Star;
uniform sampler2D _BG;
uniform sampler2D _PenLightMov;
uniform vec4 _PenLightColor = vec4(1.0);

vec4 Passing(sampler2D layer, float speed)
{
    return Shape(layer, vec2(Wrap(Centered() + Swung(u_Time.z) * speed).x, v_Uv.y - 0.5), 1.0);
}

vec3 Landscape()
{
    vec3 color = texture(_BG, v_Uv).rgb + Passing(_Star, 0.01).rgb * (0.5 + 0.5 * Pulse(u_Time.z));
    color = Over(Over(color, Passing(_Cloud, 0.035)), Passing(_Moutain, 0.0625));
    return mix(color, _Ground.rgb * dot(color, vec3(0.35, 0.5, 0.4)), 0.4) * _Intensity;
}

vec3 PenLights()
{
    float light = texture(_PenLightMov, Centered() / vec2(2.704, 1.0) + 0.5).r;
    return _PenLightColor.rgb * (light * 1.3 + 0.12 + 0.12 * Pulse(u_Time.z)) + light * light * 0.35;
}

void main()
{
    if (_FeverSwitch == 1) { Finish(PenLights()); }
    else if (_ShowsSheet == 1) { Finish(Sheet(Centered(), 1.05 / min(_Aspect, 1.0))); }
    else { Finish(Landscape()); }
}
