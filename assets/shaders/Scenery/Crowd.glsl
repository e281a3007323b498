// Spectators. u is each person's own phase, v how much a vertex follows: 0 at the seat, 1 at the head.

#include "Include/Scenery"

#ifdef VERTEX
uniform float _Time;
uniform float _Excitement;  // 1 while they cheer

void main() {
    float phase = uv.x * 100.0;
    vec3 fidget = vec3(0.03, 0.015, 0.03) * sin(_Time * vec3(0.7, 2.0, 0.5) + phase * vec3(1.0, 1.7, 2.3));
    float bounce = 0.16 * _Excitement * abs(sin(_Time * 4.5 + phase));
    Show(WorldPosition() + (fidget + vec3(0.0, bounce, 0.0)) * uv.y);
}
#else
void main() {
    pixel = BakedColor();
}
#endif
