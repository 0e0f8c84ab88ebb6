// Dark water under the stage: soft rings of light that breathe with the song's beat.
#pragma queue 2300
uniform vec4 _Color = vec4(0.10, 0.07, 0.26, 1.0);
uniform vec4 _Light = vec4(0.42, 0.33, 0.85, 1.0);

void main()
{
    vec2 cell = fract(v_World.xz * 0.25) - 0.5;
    float ring = max(0.0, 1.0 - abs(length(cell) - 0.32) * 16.0);
    float beat = 1.0 - fract(u_Time.z);
    float near = clamp(1.0 - length(v_World.xz - u_Camera.xz) * 0.035, 0.0, 1.0);
    o_Color = vec4(_Color.rgb + _Light.rgb * (ring * near * near * (0.12 + 0.3 * beat * beat)), 1.0);
}
