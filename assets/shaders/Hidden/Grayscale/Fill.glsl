// The whole scene in grey.

#include "Include/Grayscale"

#ifdef FRAGMENT
float Outside(vec2 place) {
    return 1.0;
}
#endif
