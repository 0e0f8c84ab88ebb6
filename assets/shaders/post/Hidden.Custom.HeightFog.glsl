// Fog below a height that thickens with depth below it, summed along each pixel's line of sight.
#pragma screen
uniform sampler2D _MainTex;
uniform sampler2D _CameraDepthTexture;
uniform sampler2D _FogNoise;
uniform vec4 _FrustumVectorsWS[4];
uniform vec4 _CameraWS;
uniform vec4 _HeightParams; // height, camera above it, 1 when the camera is inside, density
uniform vec4 _FogColor;
uniform vec4 _ScrollSpeed;
uniform float _FogNoiseScale = 100.0;
uniform float _StartDistance = 0.0;
uniform float _FarOverNear = 1000.0;

void main()
{
    vec3 corner = _FrustumVectorsWS[0].xyz;
    vec3 far = corner + ((_FrustumVectorsWS[1].xyz - corner) * v_Uv.x + (_FrustumVectorsWS[2].xyz - corner) * (1.0 - v_Uv.y)) * 0.5;
    vec3 sight = far / mix(_FarOverNear, 1.0, texture(_CameraDepthTexture, v_Uv).r);

    // How deep in the fog the two ends are, and the share of the line between them that lies inside it.
    float eye = -_HeightParams.y, end = eye - sight.y;
    float inside = min(eye, end) >= 0.0 ? 1.0 : max(max(eye, end), 0.0) / max(abs(eye - end), 0.0001);
    float depth = (eye * _HeightParams.z + max(end, 0.0)) * 0.5;
    float amount = max(length(sight) + _StartDistance, 0.0) * inside * depth * _HeightParams.w * 2.0;

    // The noise lies where the line of sight ends or leaves the fog. Far away it would repeat in stripes, so it evens out.
    vec2 reach = sight.xz * (_HeightParams.z > 0.0 ? inside : 1.0);
    float noise = textureLod(_FogNoise, fract((_CameraWS.xz + reach) / _FogNoiseScale + _ScrollSpeed.xy * u_Time.x), 0.0).r;
    noise = mix(noise, 0.6, smoothstep(1.0, 5.0, length(reach) / _FogNoiseScale));
    float cover = (1.0 - exp(-amount * noise)) * _FogColor.a;
    o_Color = mix(texture(_MainTex, v_Uv), vec4(_FogColor.rgb, 1.0), cover);
}
