// A ring of light bars; a pulse runs up both sides on every beat, as bright as the bass is loud.
#pragma cull none
uniform vec4 _Color = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _Base = vec4(0.06, 0.04, 0.15, 1.0);
uniform vec4 _Wash = vec4(0.6, 0.42, 1.0, 1.0);
uniform float _Level = 0.5;

void main()
{
    float along = abs(v_Uv.x - 0.5) * 2.0;
    float bar = floor(along * 30.0);
    vec2 inside = abs(vec2(fract(along * 30.0), v_Uv.y) * 2.0 - 1.0);
    float lamp = (1.0 - smoothstep(0.72, 0.86, inside.x)) * (1.0 - smoothstep(0.4, 0.62, inside.y));
    float pulse = fract(bar / 8.0 - u_Time.z * 0.5);
    vec3 tint = max(_Color.rgb, _Wash.rgb * 0.55);
    vec3 light = tint * (0.35 + 0.65 * _Level) * (0.4 + (0.35 + 0.75 * u_Bands.x) * pulse) + pulse * pulse * pulse * 0.7 * _Level * u_Bands.x;
    o_Color = Fog(vec4(mix(_Base.rgb + tint * 0.12 * _Level, light, lamp), 1.0));
}
