//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
// The second texture coordinates run from 0 to 1 over the graphic.
uniform vec4 _TopColor;
uniform vec4 _BottomColor;
uniform float _FillAmount;

out vec4 outColor;

void main() {
    float pixel = max(fwidth(vUv2.y), 1e-5);
    float above = clamp((vUv2.y - _FillAmount) / pixel + 1.0 - _FillAmount, 0.0, 1.0);
    vec4 tint = mix(vec4(_BottomColor.rgb * _BottomColor.a, _BottomColor.a), vec4(_TopColor.rgb * _TopColor.a, _TopColor.a), above);
    outColor = InterfaceColor() * tint;
}
#endif
