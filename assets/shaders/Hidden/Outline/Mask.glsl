// The marked objects, for the outline.

#include "Include/Silhouette"
