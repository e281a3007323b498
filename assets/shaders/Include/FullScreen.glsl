// The vertex shader of Graphics::DrawFullScreen.

//! depth off

#ifdef VERTEX
layout(location = 0) in vec2 corner;
out vec2 viewport;

void main() {
    viewport = corner * 0.5 + 0.5;
    gl_Position = vec4(corner, 0.0, 1.0);
}
#else
in vec2 viewport;
out vec4 pixel;
#endif
