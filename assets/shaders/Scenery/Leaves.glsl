// Cards that the texture cuts into leaves. They sway in the wind, the more the higher they grow.

//! cull off

#include "Include/Scenery"

#ifdef VERTEX
uniform float _Time;
uniform float _Speed;  // radians a second
uniform vec4 _Direction;
uniform float _Length;  // metres to either side
uniform float _ColorCheck;  // 1: the alpha of its colour, not its height, says how much a vertex follows

void main() {
    vec3 world = WorldPosition();
    float follows = mix(min(world.y / 6.0, 1.0), color.a, _ColorCheck);
    float gust = sin(_Time * _Speed + dot(world, vec3(0.45, 0.8, 0.3)));
    Show(world + _Direction.xyz * (_Length * gust * follows));
}
#else
void main() {
    vec4 leaf = BakedColor();
    if (leaf.a < 0.45) discard;
    pixel = vec4(leaf.rgb, 1.0);
}
#endif
