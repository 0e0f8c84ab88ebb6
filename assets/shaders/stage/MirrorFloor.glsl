// A polished floor of tiles that light up with the beat. It mirrors while its PlaneReflection is on.
#pragma variant _ReflectionOn
uniform int _ReflectionOn = 0;
uniform sampler2D _ReflectionTex;
uniform vec4 _Color = vec4(0.10, 0.07, 0.22, 1.0);
uniform vec4 _LineColor = vec4(0.35, 0.26, 0.70, 1.0);
uniform float _TileSize = 1.2;
uniform float _Gloss = 0.55;

void main()
{
    vec2 tile = v_World.xz / _TileSize;
    vec2 edge = abs(fract(tile) - 0.5);
    vec2 lines = clamp((edge - 0.488) / fwidth(tile) + 0.7, 0.0, 1.0);
    float wave = fract(length(v_Local.xz) * 0.12 - u_Time.z * 0.5);
    vec3 color = _Color.rgb * v_Color.rgb + _LineColor.rgb * max(lines.x, lines.y) * (0.25 + 0.6 * wave * wave);
    if (_ReflectionOn == 1)
    {
        float grazing = 1.0 - normalize(u_Camera.xyz - v_World).y;
        color += texture(_ReflectionTex, gl_FragCoord.xy * u_Screen.zw).rgb * _Gloss * (0.35 + 0.65 * grazing * grazing);
    }
    o_Color = Fog(vec4(color, 1.0));
}
