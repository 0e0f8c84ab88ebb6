// Spectators as silhouettes, each with a pen light. The mesh comes from AudienceRows, the values from the PenLightController.
#pragma blend alpha
#pragma cull none
#pragma vertex
uniform float _BPMValue = 1.0;
uniform float _Sway = 0.0;   // the lights swing from side to side
uniform float _Pump = 0.0;   // they are thrust up on the beat
uniform float _Jump = 0.0;   // the whole body hops
uniform float _Ripple = 0.0; // beats by which the motion lags for each unit to the right
uniform int _MovementType = 0; // 1: a wave runs round the arena, 2: it runs both ways
uniform vec4 _Stage = vec4(0.0, 2.3, 5.6, 0.0); // middle and radius of its floor, which lies at height 0
uniform float _Idle = 0.0;   // beats a second without music
uniform float _LightShare = 1.0; // of the spectators who hold a light
uniform vec4 _Color_1st = vec4(0.6, 0.42, 1.0, 1.0);
uniform vec4 _Color_2nd = vec4(1.0, 0.8, 0.36, 1.0);
uniform vec4 _Color_3rd;
uniform vec4 _Color_4th;
uniform vec4 _Color_5th;
uniform vec4 _Color_6th;
uniform vec4 _Color_7th;
uniform vec4 _Color_8th = vec4(0.62, 0.5, 1.0, 1.0);
uniform float _Color_1st_Percentage = 0.0;
uniform float _Color_2nd_Percentage = 0.0;
uniform float _Color_3rd_Percentage = 0.0;
uniform float _Color_4th_Percentage = 0.0;
uniform float _Color_5th_Percentage = 0.0;
uniform float _Color_6th_Percentage = 0.0;
uniform float _Color_7th_Percentage = 0.0;
uniform vec4 _SubColor_1st = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_2nd = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_3rd = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_4th = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_5th = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_6th = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_7th = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _SubColor_8th = vec4(0.9, 0.86, 1.0, 1.0);

// Takes the slot's colours when the spectator's number falls into its share.
void Slot(inout float pick, float share, vec4 glow, vec4 core)
{
    if (pick >= 0.0 && pick < share)
    {
        v_Color = glow;
        v_Data.rgb = core.rgb;
    }

    pick -= share;
}

void main()
{
    PlaceVertex();
    float pick = a_Normal.y;
    v_Color = _Color_8th;
    v_Data = vec4(_SubColor_8th.rgb, a_Normal.x);
    Slot(pick, _Color_1st_Percentage, _Color_1st, _SubColor_1st);
    Slot(pick, _Color_2nd_Percentage, _Color_2nd, _SubColor_2nd);
    Slot(pick, _Color_3rd_Percentage, _Color_3rd, _SubColor_3rd);
    Slot(pick, _Color_4th_Percentage, _Color_4th, _SubColor_4th);
    Slot(pick, _Color_5th_Percentage, _Color_5th, _SubColor_5th);
    Slot(pick, _Color_6th_Percentage, _Color_6th, _SubColor_6th);
    Slot(pick, _Color_7th_Percentage, _Color_7th, _SubColor_7th);

    float beat = (_Idle > 0.0 ? u_Time.x * _Idle : u_Time.z * _BPMValue) - v_World.x * _Ripple + (a_Normal.z - 0.5) * 0.14;
    float swing = cos(beat * 3.14159);
    vec3 right = vec3(u_View[0][0], u_View[1][0], u_View[2][0]);
    vec3 up = vec3(u_View[0][1], u_View[1][1], u_View[2][1]);
    vec2 place = vec2(swing * _Sway * 0.08, (1.0 - abs(swing)) * _Jump);
    if (_MovementType > 0)
    {
        float around = atan(v_World.x, v_World.z);
        float crest = max(cos((_MovementType == 1 ? around : abs(around) * 2.0) - u_Time.x * 1.7), 0.0);
        crest *= crest;
        place.y += crest * crest * crest * 0.45;
    }

    if (a_Normal.x < 0.5)
    {
        place += vec2((a_Uv.x - 0.5) * 0.66, 0.1 + a_Uv.y * 1.0);
    }
    else if (fract(a_Normal.y * 97.0) < _LightShare)
    {
        float angle = swing * _Sway + (a_Normal.z - 0.5) * 0.45;
        vec2 along = vec2(sin(angle), cos(angle));
        place += vec2(0.2, 0.72) + along * (0.2 + swing * swing * _Pump + a_Uv.y * 0.52) + vec2(along.y, -along.x) * (a_Uv.x - 0.5) * 0.19;
    }

    // Who stands right before the camera would fill the picture, and a light near a low one would seem to stand on the stage.
    float away = distance(v_World, u_Camera.xyz);
    vec2 reach = vec2(distance(v_World.xz, _Stage.xy), distance(u_Camera.xz, _Stage.xy)) - _Stage.z;
    float sight = u_Camera.y * reach.x / max(reach.y, 0.1);
    float hides = step(away, 2.4) + step(away, 7.0) * step(sight, v_World.y + 1.1);
    v_World += (right * place.x + up * place.y) * 0.72 * step(hides, 0.5);
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
#pragma fragment
uniform float _Fever = 0.0;

void main()
{
    vec2 p = vec2((v_Uv.x - 0.5) * 0.66, v_Uv.y);
    float head = length(p - vec2(0.0, 0.77)) - 0.21;
    float body = length(vec2(p.x, max(p.y - 0.3, 0.0))) - 0.3;
    float inside = -min(head, body);
    float cover = smoothstep(0.0, 0.02, inside) * smoothstep(0.0, 0.25, p.y);
    vec3 shade = vec3(0.03, 0.02, 0.085) + v_Color.rgb * 0.16 * smoothstep(0.07, 0.0, inside) * p.y;

    float away = length(vec2(v_Uv.x * 2.0 - 1.0, max(abs(v_Uv.y - 0.5) - 0.3, 0.0) * 5.0));
    float glow = max(1.0 - away, 0.0);
    vec3 light = v_Color.rgb * glow * (1.15 + 0.3 * _Fever) + v_Data.rgb * smoothstep(0.3, 0.12, away) * 0.22;
    o_Color = v_Data.w < 0.5 ? vec4(shade * cover, cover) : vec4(light, 0.0);
}
