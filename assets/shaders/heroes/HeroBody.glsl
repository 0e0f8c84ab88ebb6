// Two tones and a rim. The light sources count from the camera (right, up, away), so a hero looks good from every side.
uniform sampler2D _MainTex;
uniform vec4 _DLightColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform float _DLightIntensity = 1.0;
uniform vec4 _DLightSource = vec4(5.0, 5.0, -5.0, 0.0);
uniform vec4 _RimLightColor = vec4(1.0, 0.89, 0.77, 1.0);
uniform float _RimIntensity = 0.5;
uniform vec4 _RImLightSource = vec4(5.0, 5.0, 0.0, 0.0);
uniform float _FeverRimVal = 0.0;
uniform float _DistanceInteinsity = 0.0;

#pragma vertex
out vec3 v_Facing;

void main()
{
    PlaceVertex();
    v_Facing = mat3(u_View) * v_Normal * vec3(1.0, 1.0, -1.0);
}
#pragma fragment
in vec3 v_Facing;

void main()
{
    vec3 normal = normalize(v_Facing);
    vec3 paint = texture(_MainTex, v_Uv).rgb * v_Color.rgb;
    float light = dot(normal, normalize(_DLightSource.xyz * vec3(0.7, 0.8, 1.0)));
    vec3 tone = mix(vec3(0.80, 0.72, 0.84), vec3(0.96 + 0.06 * light), smoothstep(0.1, 0.2, light));
    vec3 color = paint * tone * _DLightColor.rgb * mix(0.35, 1.0, _DLightIntensity);

    float edge = 1.0 + normal.z;
    float rim = smoothstep(0.56, 0.74, edge) * max(dot(normal, normalize(_RImLightSource.xyz)) * 0.75 + 0.25, 0.0);
    color += _RimLightColor.rgb * rim * _RimIntensity * (0.6 - 0.35 * paint);
    color += vec3(1.0, 0.72, 0.3) * edge * edge * (_FeverRimVal * (0.45 + 0.2 * sin(u_Time.z * 6.283)) + 0.5 * _DistanceInteinsity);
    o_Color = Fog(vec4(min(color, 1.0), 1.0));
}
