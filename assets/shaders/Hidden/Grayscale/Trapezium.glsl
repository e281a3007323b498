// The scene in grey, but for what lies between four corners, which may run either way round.

#include "Include/Grayscale"

#ifdef FRAGMENT
uniform float _Ax, _Ay, _Bx, _By, _Cx, _Cy, _Dx, _Dy;

float LeftOf(vec2 from, vec2 to, vec2 place) {
    vec2 side = to - from, way = place - from;
    return (side.x * way.y - side.y * way.x) / max(length(side), 1e-6);
}

float Outside(vec2 place) {
    vec2 a = InWidths(vec2(_Ax, _Ay)), b = InWidths(vec2(_Bx, _By));
    vec2 c = InWidths(vec2(_Cx, _Cy)), d = InWidths(vec2(_Dx, _Dy));
    float turn = LeftOf(a, c, b) - LeftOf(a, c, d);
    if (turn == 0.0) return 1.0;  // no area

    vec4 beyond = sign(turn) * vec4(LeftOf(a, b, place), LeftOf(b, c, place), LeftOf(c, d, place), LeftOf(d, a, place));
    return length(max(beyond, 0.0));
}
#endif
