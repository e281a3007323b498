// A logo that is pressed into the metal below. The opacity of its picture is the height.

//! queue marker
//! blend alpha
//! depth test
//! cull off

#include "Include/Mesh"
#include "Include/Light"
#include "Include/Metal"

#ifdef VERTEX
out vec3 world, facing;
out vec2 place;

void main() {
    mat4x3 toWorld = ToWorld();
    world = toWorld * vec4(position, 1.0);
    facing = mat3(toWorld) * normal;
    place = uv;
    Place(world);
}
#else
uniform sampler2D _MainTex;
uniform vec3 _Color = vec3(1.0);
in vec3 world, facing;
in vec2 place;

const float Reach = 0.012;  // how wide the edges are, as a share of the picture

float HeightAt(vec2 at) {
    vec2 side = vec2(Reach / 2.0, 0.0);
    return (texture(_MainTex, at + side).a + texture(_MainTex, at - side).a + texture(_MainTex, at + side.yx).a +
            texture(_MainTex, at - side.yx).a) / 4.0;
}

void main() {
    vec2 slope = vec2(HeightAt(place + vec2(Reach, 0.0)) - HeightAt(place - vec2(Reach, 0.0)),
                      HeightAt(place + vec2(0.0, Reach)) - HeightAt(place - vec2(0.0, Reach)));

    // Where the picture's axes point on the curved metal.
    vec2 placeX = dFdx(place), placeY = dFdy(place);
    vec3 right = normalize(dFdx(world) * placeY.y - dFdy(world) * placeX.y);
    vec3 up = normalize(dFdy(world) * placeX.x - dFdx(world) * placeY.x);

    vec3 normal = normalize(normalize(facing) - 0.9 * (right * slope.x + up * slope.y));
    float height = HeightAt(place);
    pixel = vec4(Metal(_Color * mix(1.0, 0.8, height), normal, world), max(height, smoothstep(0.0, 0.15, length(slope))));
}
#endif
