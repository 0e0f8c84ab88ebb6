// Ten slots in a row that hop with the beat, each after its delay. Two strips of five cells hold their pictures.
#pragma include MonitorGraphic
uniform sampler2D _Tex0105;
uniform sampler2D _Tex0610;
uniform sampler2D _Tex_Front;
uniform sampler2D _Texture_BG;
uniform vec4 _BackColor;
#pragma each 01 02 03 04 05 06 07 08 09 10
uniform vec4 _Color_$;
uniform float _Offset_X_$;
uniform float _Offset_Y_$;
uniform float _Delay_$;
#pragma end

const float Zoom = 3.3;

// A pixel shows only the slot whose middle is nearest, so it reads the strips once.
void Consider(float slot, vec4 tint, vec2 offset, float delay, inout vec3 nearest, inout vec4 nearestTint)
{
    float hop = fract(u_Time.z - delay);
    vec2 q = (Centered() - offset - vec2((slot - 4.5) * 0.25, hop * (1.0 - hop) * 0.6 - 0.1)) * Zoom;
    if (abs(q.x) < abs(nearest.x))
    {
        nearest = vec3(q, slot);
        nearestTint = tint;
    }
}

void main()
{
    vec3 at = vec3(99.0);
    vec4 tint = vec4(0.0);
#pragma each 01 02 03 04 05 06 07 08 09 10
    Consider($.0 - 1.0, _Color_$, vec2(_Offset_X_$, _Offset_Y_$), _Delay_$, at, tint);
#pragma end
    vec4 slot = mix(Cell(_Tex0105, at.xy, vec2(1.0, 5.0), at.z, Zoom), Cell(_Tex0610, at.xy, vec2(1.0, 5.0), at.z - 5.0, Zoom), step(4.5, at.z));
    vec3 color = Over(Ground(), Tint(Shape(_Texture_BG, Turn(Centered(), Swung(u_Time.z) * 8.0), 0.3), _BackColor));
    color = Over(color, Tint(slot, tint));
    Show(color + texture(_Tex_Front, v_Uv).rgb * 0.12 * Pulse(u_Time.z));
}
