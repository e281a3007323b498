// The marked objects, for the highlighting.

#include "Include/Silhouette"
