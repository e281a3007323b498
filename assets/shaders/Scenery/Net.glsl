// Cords, band and strap of the net. The texture coordinates are metres: along the net, and down from its top edge.

//! queue transparent
//! blend premultiplied
//! depth test
//! cull off

#include "Include/Mesh"
#include "Include/Coverage"
#include "Include/Light"

#ifdef VERTEX
out vec2 place;
flat out vec3 canvas;

void main() {
    place = uv;
    vec3 towardsTheEye = normalize(vec3(0.0, 0.6, _Eye.z > 0.0 ? 1.0 : -1.0));
    canvas = mix(Lit(vec3(0.98), towardsTheEye, 1.0), vec3(0.96, 0.95, 0.92), 0.5);
    Place(WorldPosition());
}
#else
in vec2 place;
flat in vec3 canvas;

const float BandHeight = 0.065;
const float StrapWidth = 0.05;
const float MeshSize = 0.05;
const float CordShare = 0.16;
const vec3 CordColor = vec3(0.12, 0.17, 0.15);

// Cords closer than three pixels would beat against the screen's own grid. They give way to a mesh of twice the size,
// which still reads as a net from the match camera, and that one to an even veil.
vec2 Cords(vec2 footprint) {
    vec2 stripes = vec2(CordShare);
    for (float size = 2.0 * MeshSize; size >= MeshSize; size /= 2.0) {
        vec2 meshesAPixel = footprint / size;
        stripes = mix(Stripes(place / size, CordShare, meshesAPixel), stripes, smoothstep(0.27, 0.42, meshesAPixel));
    }
    return stripes;
}

void main() {
    vec2 footprint = Footprint(place) * 1.2;
    vec2 stripes = Cords(footprint);
    float belowTop = Band(place.y, 0.0, 2.0, footprint.y);
    float cords = (1.0 - 0.95 * (1.0 - stripes.x) * (1.0 - stripes.y)) * belowTop;

    float band = Band(place.y, 0.0, BandHeight, footprint.y);
    float strap = Band(place.x, -StrapWidth / 2.0, StrapWidth / 2.0, footprint.x) * belowTop;
    pixel = mix(vec4(CordColor, 1.0) * cords, vec4(canvas, 1.0), max(band, strap));
}
#endif
