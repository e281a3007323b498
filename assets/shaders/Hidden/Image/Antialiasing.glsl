#include "Include/ScreenPass"
#include "Include/Antialiasing"

#ifdef FRAGMENT
vec4 Shade(vec2 place) {
    return Smoothed();
}
#endif
