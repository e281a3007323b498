// Spectators. art/locations/crowd.py says what stands in uv.

#include "Include/Scenery"

#ifdef VERTEX
uniform float _Time;
uniform float _Excitement;  // 1 while they cheer
uniform vec3 _Ball;         // where they look

// From the middle of the court, which the heads face in the mesh, most of the way to the ball.
vec2 TurnHead(vec2 place, vec2 fromAxis) {
    vec2 rest = normalize(-place), gaze = normalize(rest * 4.0 + _Ball.xz - place);
    vec2 turn = vec2(dot(rest, gaze), rest.x * gaze.y - rest.y * gaze.x);
    return mat2(turn.x, turn.y, -turn.y, turn.x) * fromAxis - fromAxis;
}

// Half of them throw their arms up, the others clap.
vec3 MoveArm(vec2 toSide, float phase) {
    if (fract(phase * 0.37) < 0.5) return _Excitement * vec3(toSide * 0.3, 2.0 * length(toSide)).xzy;
    vec2 clap = -toSide * (0.15 + 0.15 * sin(_Time * 22.0 + phase));
    return _Excitement * vec3(clap, 0.3 * length(toSide)).xzy;
}

void main() {
    vec3 world = WorldPosition();
    float phase = floor(uv.x), part = floor(uv.y);
    vec2 way = fract(uv) - 0.5;
    bool isArm = part > 15.5;
    float follows = (isArm ? part - 16.0 : part) / 15.0;

    vec3 fidget = vec3(0.03, 0.015, 0.03) * sin(_Time * vec3(0.7, 2.0, 0.5) + phase * vec3(1.0, 1.7, 2.3));
    float bounce = 0.16 * _Excitement * abs(sin(_Time * 4.5 + phase));
    vec3 gesture = isArm ? MoveArm(way, phase) : vec3(TurnHead(world.xz, way), 0.0).xzy;
    Show(world + (fidget + vec3(0.0, bounce, 0.0)) * follows + gesture);
}
#else
void main() {
    pixel = BakedColor();
}
#endif
