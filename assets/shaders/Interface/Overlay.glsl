//! queue transparent
//! blend alpha
//! depth off
//! cull off
// The developer overlay: pixels from the top left, and one channel of coverage for letters and shapes.

#ifdef VERTEX
layout(location = 0) in vec2 inPosition;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inColor;
uniform vec4 _ScreenSize;
out vec2 uv;
out vec4 color;

void main() {
    uv = inUv;
    color = inColor;
    gl_Position = vec4((inPosition / _ScreenSize.xy * 2.0 - 1.0) * vec2(1.0, -1.0), 0.0, 1.0);
}
#endif

#ifdef FRAGMENT
uniform sampler2D _MainTex;
in vec2 uv;
in vec4 color;
out vec4 outColor;

void main() {
    outColor = vec4(color.rgb, color.a * texture(_MainTex, uv).r);
}
#endif
