// The line of a swipe, with a dark edge. It faces the eye, so it is drawn a little nearer than it is: else half of it
// would lie under the ground.

//! queue transparent
//! blend alpha
//! depth test
//! cull off

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform mat4 _ViewProjection;
out float across;
out vec4 tint;

const float Nearer = 0.015;

void main() {
    across = uv.y;
    tint = color;
    gl_Position = _ViewProjection * vec4(position, 1.0);
    gl_Position.z -= Nearer;
}
#else
in float across;
in vec4 tint;
out vec4 pixel;

const float Core = 0.72;

void main() {
    float step = fwidth(across);
    float core = clamp((Core - abs(across)) / step + 0.5, 0.0, 1.0);
    float band = clamp((1.0 - abs(across)) / step, 0.0, 1.0);
    pixel = vec4(mix(vec3(0.07, 0.09, 0.18), tint.rgb, core), tint.a * max(core, 0.6 * band));
}
#endif
