// What a mesh gives a vertex shader, and where that is in the world.

uniform mat4 _ViewProjection;

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec2 uv2;
layout(location = 4) in vec4 color;

#ifdef SKINNED
layout(location = 5) in vec4 bones;
layout(location = 6) in vec4 weights;
uniform mat4 _Bones[MAX_BONES];

mat4x3 ToWorld() {
    return mat4x3(_Bones[int(bones.x)]) * weights.x + mat4x3(_Bones[int(bones.y)]) * weights.y +
           mat4x3(_Bones[int(bones.z)]) * weights.z + mat4x3(_Bones[int(bones.w)]) * weights.w;
}
#else
uniform mat4 _Model;

mat4x3 ToWorld() {
    return mat4x3(_Model);
}
#endif

vec3 WorldPosition() {
    return ToWorld() * vec4(position, 1.0);
}

void Place(vec3 world) {
    gl_Position = _ViewProjection * vec4(world, 1.0);
}
#else
out vec4 pixel;
#endif
