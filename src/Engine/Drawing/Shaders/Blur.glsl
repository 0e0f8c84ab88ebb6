// One direction of a soft blur; _Step is a texel along it.
#pragma screen
uniform sampler2D _MainTex;
uniform vec4 _Step = vec4(0.0, 0.0, 0.0, 0.0);

void main()
{
    vec2 near = _Step.xy * 1.3846, far = _Step.xy * 3.2308;
    o_Color = texture(_MainTex, v_Uv) * 0.2270
        + (texture(_MainTex, v_Uv + near) + texture(_MainTex, v_Uv - near)) * 0.3162
        + (texture(_MainTex, v_Uv + far) + texture(_MainTex, v_Uv - far)) * 0.0703;
}
