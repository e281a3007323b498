//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
// Below a mask that has the shape of an icon. Both are a corner and a size.
uniform vec4 _ShapeArea;
uniform vec4 _ShapeUv;

out vec4 outColor;

void main() {
    vec2 inShape = clamp((vPosition - _ShapeArea.xy) / _ShapeArea.zw, 0.0, 1.0);
    outColor = InterfaceColor() * AtlasCoverage(_ShapeUv.xy + inShape * _ShapeUv.zw);
}
#endif
