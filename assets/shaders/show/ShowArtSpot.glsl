// Two wheels of light that turn against each other on the floor.
#pragma blend additive
#pragma depth test
uniform sampler2D _MainTexture;
uniform vec4 _Color1 = vec4(0.0, 0.0, 0.0, 1.0);
uniform vec4 _Color2 = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _Speed1 = 0.4;
uniform float _Speed2 = -0.25;
uniform float _Intencity = 0.0;

float Wheel(vec2 p, float angle)
{
    vec2 turn = vec2(cos(angle), sin(angle));
    return texture(_MainTexture, vec2(dot(p, turn), p.y * turn.x - p.x * turn.y) + 0.5).a;
}

void main()
{
    vec2 p = v_Uv - 0.5;
    vec3 light = _Color1.rgb * Wheel(p, u_Time.z * _Speed1 * 0.5) + _Color2.rgb * Wheel(p * 1.55, u_Time.z * _Speed2);
    o_Color = vec4(light * _Intencity * 0.5, 0.0);
}
