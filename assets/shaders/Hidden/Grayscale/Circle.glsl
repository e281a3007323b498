// The scene in grey, but for a circle.

#include "Include/Grayscale"

#ifdef FRAGMENT
uniform float _CenterX, _CenterY, _Radius;

float Outside(vec2 place) {
    return distance(place, InWidths(vec2(_CenterX, _CenterY))) - _Radius;
}
#endif
