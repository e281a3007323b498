// The vertex shader of a Ribbon.

//! queue transparent
//! blend alpha
//! depth test
//! cull off

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 _ViewProjection;
out vec2 place;
out vec4 tint;

void main() {
    place = uv;
    tint = color;
    gl_Position = _ViewProjection * vec4(position, 1.0);
}
#else
in vec2 place;  // x along the ribbon, y across from -1 to 1
in vec4 tint;
out vec4 pixel;
#endif
