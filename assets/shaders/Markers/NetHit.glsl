// Where a ball has hit the net: the same cross, but drawn after the net, which would else cover it.

#include "Markers/HitPoint"

//! queue transparent
