// The adornments and the antialiasing in one pass.

#define SMOOTH
#include "Hidden/Image/Adornments"
