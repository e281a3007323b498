//! queue transparent
//! blend premultiplied
//! depth off
//! cull off
#include "Include/Interface"

#ifdef FRAGMENT
// A veil with a clear shape in it. Lengths are the mask's units; y counts from the top, but from the bottom in the two
// side lines. A circle of radius 0 and an empty rectangle clear nothing, so the shapes can be used alone or together.
uniform vec4 _Veil;
uniform float _Width, _Height;
uniform float _CenterX, _CenterY, _Radius;
uniform float _Center1X, _Center1Y, _Radius1, _Center2X, _Center2Y, _Radius2;
uniform float _Left, _Right, _Top, _Bottom;
uniform float _LeftA, _LeftB, _LeftC, _RightA, _RightB, _RightC;

out vec4 outColor;

const float Far = 1e6, Softness = 3.0;

float BeyondCircle(vec2 point, vec2 center, float radius) {
    return radius > 0.0 ? distance(point, center) - radius : Far;
}

float BeyondLine(vec2 point, vec3 line) {
    return dot(line, vec3(point.x, _Height - point.y, 1.0)) / length(line.xy);
}

float BeyondBand(vec2 point) {
    if (_Top == _Bottom) return Far;
    float vertically = abs(point.y - 0.5 * (_Top + _Bottom)) - 0.5 * abs(_Top - _Bottom);
    if (_LeftA == 0.0 && _LeftB == 0.0) return max(vertically, max(_Left - point.x, point.x - _Right));
    return max(vertically, max(-BeyondLine(point, vec3(_LeftA, _LeftB, _LeftC)), BeyondLine(point, vec3(_RightA, _RightB, _RightC))));
}

void main() {
    vec2 point = vec2(vUv2.x, 1.0 - vUv2.y) * vec2(_Width, _Height);
    float beyond = min(min(BeyondBand(point), BeyondCircle(point, vec2(_CenterX, _CenterY), _Radius)),
                       min(BeyondCircle(point, vec2(_Center1X, _Center1Y), _Radius1),
                           BeyondCircle(point, vec2(_Center2X, _Center2Y), _Radius2)));
    outColor = vec4(_Veil.rgb, 1.0) * _Veil.a * InterfaceColor().a * smoothstep(0.0, Softness, beyond);
}
#endif
