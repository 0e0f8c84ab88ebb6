layout(location = 0) in vec3 a_Position;
layout(location = 1) in vec3 a_Normal;
layout(location = 2) in vec2 a_Uv;
layout(location = 3) in vec4 a_Color;
layout(location = 4) in vec4 a_Bones;
layout(location = 5) in vec4 a_Weights;
layout(location = 6) in vec4 i_World0;
layout(location = 7) in vec4 i_World1;
layout(location = 8) in vec4 i_World2;
layout(location = 9) in vec4 i_Color;
layout(location = 10) in vec4 i_Data;

out vec3 v_Local;
out vec3 v_World;
out vec3 v_Normal;
out vec2 v_Uv;
out vec4 v_Color;
flat out vec4 v_Data;

vec3 ToWorld(vec3 point)
{
    vec4 p = vec4(point, 1.0);
    return vec3(dot(i_World0, p), dot(i_World1, p), dot(i_World2, p));
}

vec3 NormalToWorld(vec3 normal)
{
    // Divides by the squared scale of each axis, so that stretched shapes are lit correctly.
    vec3 x = vec3(i_World0.x, i_World1.x, i_World2.x);
    vec3 y = vec3(i_World0.y, i_World1.y, i_World2.y);
    vec3 z = vec3(i_World0.z, i_World1.z, i_World2.z);
    return normalize(normal.x * x / max(dot(x, x), 1e-9) + normal.y * y / max(dot(y, y), 1e-9) + normal.z * z / max(dot(z, z), 1e-9));
}

#ifdef SKINNED
layout(std140) uniform Bones { vec4 u_Bones[288]; };

void Skin(inout vec3 position, inout vec3 normal)
{
    vec4 p = vec4(position, 1.0);
    vec3 moved = vec3(0.0);
    vec3 turned = vec3(0.0);
    for (int i = 0; i < 4; i++)
    {
        int bone = int(a_Bones[i] + 0.5) * 3;
        vec4 x = u_Bones[bone], y = u_Bones[bone + 1], z = u_Bones[bone + 2];
        moved += a_Weights[i] * vec3(dot(x, p), dot(y, p), dot(z, p));
        turned += a_Weights[i] * vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
    }
    position = moved;
    normal = turned;
}
#else
void Skin(inout vec3 position, inout vec3 normal) { }
#endif

// What nearly every surface does; a shader with a vertex part of its own may call it and change the result.
void PlaceVertex()
{
    vec3 position = a_Position;
    vec3 normal = a_Normal;
    Skin(position, normal);
    v_Local = position;
    v_World = ToWorld(position);
    v_Normal = NormalToWorld(normal);
    v_Uv = a_Uv;
    v_Color = a_Color * i_Color;
    v_Data = i_Data;
    gl_Position = u_ViewProjection * vec4(v_World, 1.0);
}
