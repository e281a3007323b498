// The lines of the court. Each lies on a wider strip; the texture coordinates are -1 and 1 at the edges of the paint.

//! queue marker
//! blend alpha
//! depth test

#include "Include/Mesh"
#include "Include/Coverage"
#include "Include/Shadow"
#include "Include/SunMask"

#ifdef VERTEX
out vec3 world, paint;
out vec2 place;

void main() {
    world = WorldPosition();
    paint = color.rgb;
    place = uv;
    Place(world);
}
#else
in vec3 world, paint;
in vec2 place;

void main() {
    // A little wider than a pixel, or a slanting line looks like a rope.
    vec2 footprint = Footprint(place) * 1.3;
    float cover = Band(place.x, -1.0, 1.0, footprint.x) * Band(place.y, -1.0, 1.0, footprint.y);

    vec2 drift = sin(world.xz * vec2(2.3, 1.9) + 1.7 * sin(world.zx * vec2(0.9, 1.3)));
    float dust = 0.07 + 0.05 * drift.x * drift.y;

    // Blending works on display values, in which a thin bright line comes out too dim; the power makes up for it.
    float sunny = BakedSun(world) * Sunny(world, vec3(0.0));
    pixel = vec4(paint * mix(_ShadeColor, vec3(1.0), sunny), pow(cover, 0.7) * (1.0 - dust));
}
#endif
