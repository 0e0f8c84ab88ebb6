// Painted scenery: light from the front, the show's colour from above and behind. It dims with the stage.
#pragma cull none
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Color = vec4(1.0);  // of pieces that wear the accent of the lights
uniform float _Level = 0.5;
uniform float _Glow = 0.0; // how far a piece shines by itself, then brighter with the tune

void main()
{
    vec3 normal = normalize(v_Normal);
    float front = max(dot(normal, vec3(0.35, 0.45, -0.82)), 0.0);
    float behind = max(dot(normal, vec3(0.0, 0.75, 0.66)), 0.0);
    vec3 light = vec3(0.22, 0.20, 0.30) + vec3(0.62, 0.58, 0.60) * front * (0.55 + 0.45 * _Level) + _Wash.rgb * (0.16 + 0.55 * behind) * (0.4 + 0.6 * _Level);
    o_Color = Fog(vec4(v_Color.rgb * _Color.rgb * mix(light, vec3(0.5 + 0.34 * _Level + 0.2 * u_Bands.z), _Glow), 1.0));
}
