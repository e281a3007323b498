// The body of a trophy.

//! cull off

#include "Include/Mesh"
#include "Include/Light"
#include "Include/Metal"

uniform vec3 _Color = vec3(1.0);

#ifdef VERTEX
out vec3 world, facing, tint;

void main() {
    mat4x3 toWorld = ToWorld();
    world = toWorld * vec4(position, 1.0);
    facing = mat3(toWorld) * normal;
    tint = _Color * color.rgb;
    Place(world);
}
#else
in vec3 world, facing, tint;

void main() {
    pixel = vec4(Metal(tint, normalize(gl_FrontFacing ? facing : -facing), world), 1.0);
}
#endif
