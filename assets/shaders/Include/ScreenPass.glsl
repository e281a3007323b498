// A draw over the whole target (ScreenPass.h). The including file gives `Shade`, the colour at a place from 0 to 1.

//! depth off
//! cull off

#ifdef VERTEX
layout(location = 0) in vec2 corner;
out vec2 screenPlace;

void main() {
    screenPlace = corner * 0.5 + 0.5;
    gl_Position = vec4(corner, 0.0, 1.0);
}
#else
uniform sampler2D _MainTex;
in vec2 screenPlace;
out vec4 pixel;

vec4 Shade(vec2 place);

float Luminance(vec3 color) {
    return dot(color, vec3(0.299, 0.587, 0.114));
}

void main() {
    pixel = Shade(screenPlace);
}
#endif
