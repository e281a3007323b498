//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
uniform float _ScreenWidth = 1.0;  // pixels; the others are shares of it
uniform float _XMin;
uniform float _Level;
uniform float _Threshold;

out vec4 outColor;

void main() {
    float beyond = vPosition.x / _ScreenWidth - _XMin - _Level;
    float softness = max(min(_Threshold, _Level), 1e-5);  // nothing shows at a level of 0
    outColor = InterfaceColor() * (1.0 - smoothstep(0.0, softness, beyond));
}
#endif
