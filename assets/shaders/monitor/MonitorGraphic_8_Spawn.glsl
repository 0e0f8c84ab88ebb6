// Ten sprites that pop up, grow, spin and fade, each run at another place. The speed is in runs a beat.
#pragma include MonitorLayers
uniform sampler2D _Main;
uniform float _UseRandomOffset;
uniform float _UseRandomFrameNo;
#pragma each 01 02 03 04 05 06 07 08 09 10
uniform vec4 _$_TilingOffset = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _$_RowColumnFrameNoUse;
uniform vec4 _$_SpeedScaleDelayAngle;
uniform vec4 _$_RandomRangeRandomRangeOffset;
uniform vec4 _$_Color;
uniform vec4 _$_AddColor;
#pragma end

// A random frame is one of those up to the layer's own.
vec4 Spawn(float seed, vec4 place, vec4 cell, vec4 motion, vec4 range)
{
    float run = (u_Time.z - motion.z) * motion.x, age = fract(run), young = 1.0 - age;
    vec3 chance = fract((floor(run) * 3.0 + seed) * vec3(0.7549, 0.5698, 0.618));
    place.zw += ((chance.xy - 0.5) * range.xy + range.zw) * _UseRandomOffset;
    place.xy /= max((1.0 - young * young * young * young) * motion.y, 0.001);
    float frame = mix(cell.z, chance.z * (cell.z + 1.0), _UseRandomFrameNo);
    return Cell(_Main, Place(place, motion.w * (age - 0.5)), cell.xy, frame, place.y) * min(young * 4.0, 1.0) * cell.w;
}

void main()
{
    vec3 color = Background();
#pragma each 01 02 03 04 05 06 07 08 09 10
    color = Over(color, Paint(Spawn($.0 * 11.0, _$_TilingOffset, _$_RowColumnFrameNoUse, _$_SpeedScaleDelayAngle, _$_RandomRangeRandomRangeOffset), _$_Color, _$_AddColor));
#pragma end
    ShowLayers(color);
}
