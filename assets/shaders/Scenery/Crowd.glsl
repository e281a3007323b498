// Spectators. art/locations/crowd.py says what stands in uv.

#include "Include/Scenery"

#ifdef VERTEX
uniform float _Time;
uniform float _Excitement;  // 1 while they cheer
uniform vec3 _Ball;         // where they look

const float WayStep = 0.004, SwingStep = 0.008;  // metres

// From the middle of the court, which the heads face in the mesh, most of the way to the ball.
vec2 TurnHead(vec2 place, vec2 fromAxis) {
    vec2 rest = normalize(-place), gaze = normalize(rest * 4.0 + _Ball.xz - place);
    vec2 turn = vec2(dot(rest, gaze), rest.x * gaze.y - rest.y * gaze.x);
    return mat2(turn.x, turn.y, -turn.y, turn.x) * fromAxis - fromAxis;
}

void main() {
    vec3 world = WorldPosition();
    int first = int(uv.x), second = int(uv.y);
    float phase = float(first & 63), follows = float(second & 15) / 15.0;
    bool isArm = (second & 16) != 0, claps = (first & 1) != 0;
    vec3 way = (vec3(first >> 6 & 511, second >> 5 & 511, first >> 15) - 256.0) * WayStep;
    vec2 swing = (vec2(second >> 14 & 31, second >> 19) - 16.0) * SwingStep;

    // Some are carried away at once, others follow.
    float cheer = smoothstep(0.0, 1.0, _Excitement * 1.6 - 0.6 * fract(phase * 0.618));
    vec3 fidget = vec3(0.03, 0.015, 0.03) * sin(_Time * vec3(0.7, 2.0, 0.5) + phase * vec3(1.0, 1.7, 2.3));
    float bounce = 0.08 * cheer * abs(sin(_Time * (4.0 + fract(phase * 0.37)) + phase));
    float beat = sin(_Time * (claps ? 19.0 : 6.0) * (1.0 + 0.2 * fract(phase * 0.73)) + phase * 2.4);
    vec3 gesture = isArm ? cheer * (way + vec3(swing * beat, 0.0).xzy) : vec3(TurnHead(world.xz, way.xz), 0.0).xzy;
    Show(world + (fidget + vec3(0.0, bounce, 0.0)) * follows + gesture);
}
#else
void main() {
    pixel = BakedColor();
}
#endif
