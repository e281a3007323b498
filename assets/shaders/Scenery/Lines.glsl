// The lines of the court. Each lies on a wider strip; the texture coordinates are -1 and 1 at the edges of the paint.
// The strip ends a few pixels beside the paint, because every pixel of it costs.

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

const float Margin = 0.4;       // metres beside the paint, as art/locations/court.py makes the strip
const float SeenMargin = 0.01;  // of the picture's half height

// How many metres along an axis of the world, whose column of the projection this is, make SeenMargin.
float MarginAlong(vec4 axis, vec4 projected) {
    vec2 seen = axis.xy * projected.w - projected.xy * axis.w;
    return SeenMargin * projected.w * projected.w / max(length(seen), 1e-5);
}

void main() {
    world = WorldPosition();
    paint = color.rgb;

    vec4 projected = _ViewProjection * vec4(world, 1.0);
    vec2 needed = vec2(MarginAlong(_ViewProjection[0], projected), MarginAlong(_ViewProjection[2], projected));
    vec2 kept = projected.w > 0.0 ? min(needed, Margin) : vec2(Margin);
    world.xz -= sign(uv) * (Margin - kept);
    place = sign(uv) * (1.0 + (abs(uv) - 1.0) * kept / Margin);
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
