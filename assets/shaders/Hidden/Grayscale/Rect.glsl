// The scene in grey, but for a rectangle.

#include "Include/Grayscale"

#ifdef FRAGMENT
uniform float _CenterX, _CenterY, _Width, _Height;

float Outside(vec2 place) {
    vec2 beyond = abs(place - InWidths(vec2(_CenterX, _CenterY))) - InWidths(vec2(_Width, _Height)) / 2.0;
    return length(max(beyond, 0.0));
}
#endif
