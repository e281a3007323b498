// A picture that is printed on what lies below, with the light that falls there.

//! queue marker
//! blend premultiplied
//! depth test
//! cull off

#include "Include/Mesh"
#include "Include/Light"

#ifdef VERTEX
out vec3 facing;
out vec2 place;

void main() {
    mat4x3 toWorld = ToWorld();
    facing = mat3(toWorld) * normal;
    place = uv;
    Place(toWorld * vec4(position, 1.0));
}
#else
uniform sampler2D _MainTex;
uniform float _IsPremultiplied = 0.0;
in vec3 facing;
in vec2 place;

void main() {
    vec4 print = texture(_MainTex, place);
    vec3 color = _IsPremultiplied > 0.5 ? print.rgb / max(print.a, 0.001) : print.rgb;
    pixel = vec4(Lit(color, normalize(facing), 1.0) * print.a, print.a);
}
#endif
