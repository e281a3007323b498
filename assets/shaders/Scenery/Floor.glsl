// Where people walk: the court and the terrace. It fills most of the screen, so without shadows it is one texture read.

#include "Include/Mesh"
#include "Include/Shadow"
#include "Include/SunMask"

#ifdef VERTEX
out vec3 world;
out vec2 place;

void main() {
    world = WorldPosition();
    place = uv;
    Place(world);
}
#else
uniform sampler2D _MainTex;
in vec3 world;
in vec2 place;

void main() {
    vec3 color = texture(_MainTex, place).rgb;
#ifdef SHADOWS
    color *= mix(vec3(1.0), _ShadeColor, BakedSun(world) * (1.0 - Sunny(world, vec3(0.0))));
#endif
    pixel = vec4(color, 1.0);
}
#endif
