// A side monitor: a landscape that passes with the beat, a sprite sheet, or in the fever the video of pen lights.
#pragma include MonitorFrame
#pragma variant _ShowsSheet _FeverSwitch
uniform int _ShowsSheet = 0;
uniform int _FeverSwitch = 0;
uniform sampler2D _Moutain;
uniform sampler2D _Cloud;
uniform sampler2D _Star;
uniform sampler2D _BG;
uniform sampler2D _SpriteSheet;
uniform sampler2D _PenLightMov;
uniform vec4 _PenLightColor = vec4(1.0);
uniform float _Column = 1.0;
uniform float _Row = 1.0;
uniform float _speed = 4.0;
uniform float _Intensity = 0.0;
uniform vec4 _Ground = vec4(0.8, 0.37, 1.0, 1.0);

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

// An intensity of 0.5 shows the sheet as it is.
vec3 Sheet()
{
    vec2 p = Centered();
    float rays = smoothstep(-0.3, 0.3, sin(atan(p.y, p.x) * 8.0 + Swung(u_Time.z) * 1.5708));
    vec3 color = mix(_Ground.rgb * 0.25 + vec3(0.0, 0.03, 0.2), _Ground.rgb * 0.7, (0.45 * rays + 0.3 * Pulse(u_Time.z) + 0.3) * (1.0 - length(p)));
    float zoom = 1.05 / min(_Aspect, 1.0);
    return Over(color, Cell(_SpriteSheet, p * zoom, vec2(_Row, _Column), mod(u_Time.z * _speed, max(_Row * _Column, 1.0)), zoom)) * _Intensity * 2.0;
}

vec3 PenLights()
{
    float light = texture(_PenLightMov, Centered() / vec2(2.704, 1.0) + 0.5).r;
    return _PenLightColor.rgb * (light * 1.3 + 0.12 + 0.12 * Pulse(u_Time.z)) + light * light * 0.35;
}

void main()
{
    if (_FeverSwitch == 1) { Finish(PenLights()); }
    else if (_ShowsSheet == 1) { Finish(Sheet()); }
    else { Finish(Landscape()); }
}
