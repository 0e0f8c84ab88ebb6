in vec3 v_Local;
in vec3 v_World;
in vec3 v_Normal;
in vec2 v_Uv;
in vec4 v_Color;
flat in vec4 v_Data;

out vec4 o_Color;

// Pictures are premultiplied, colours of materials and vertices are not.
vec4 Tint(vec4 picture, vec4 color) { return picture * vec4(color.rgb * color.a, color.a); }

vec4 Premultiply(vec4 color) { return vec4(color.rgb * color.a, color.a); }

// The fog that lies low, at a distance and a height: its colour, and in w how much it covers.
vec4 GroundFog(float depth, float height)
{
    float far = clamp((depth - u_GroundFogRange.x) * u_GroundFogRange.y, 0.0, 1.0);
    float low = clamp(1.0 - (height - u_GroundFogRange.z) * u_GroundFogRange.w, 0.0, 1.0);
    return vec4(mix(u_GroundFogNear.rgb, u_GroundFogFar.rgb, far), far * low * low * u_GroundFogNear.w);
}

// Mixes the fog into a premultiplied colour, by the depth along the view.
vec4 Fog(vec4 color)
{
    float depth = 1.0 / gl_FragCoord.w;
    if (u_GroundFogNear.w > 0.0)
    {
        vec4 fog = GroundFog(depth, v_World.y);
        color.rgb = mix(color.rgb, fog.rgb * color.a, fog.a);
    }
    float cover = clamp((depth - u_FogRange.x) * u_FogRange.y, 0.0, 1.0) * u_FogColor.w;
    return vec4(mix(color.rgb, u_FogColor.rgb * color.a, cover), color.a);
}

vec3 Light(vec3 normal)
{
    float sun = max(dot(normal, u_SunDirection.xyz) * 0.7 + 0.3, 0.0);
    return mix(u_GroundColor.rgb, u_SkyColor.rgb, normal.y * 0.5 + 0.5) + u_SunColor.rgb * sun;
}
