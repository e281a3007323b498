// The shadows of moving things; see ShadowMap.h.

#include "Include/Light"

#if defined(FRAGMENT) && defined(SHADOWS)
uniform sampler2DShadow _ShadowMap;
uniform mat4 _SunSpace;
uniform mat4 _CascadeWindows;  // a column for each: centre, 1 / size, metres a texel
uniform vec4 _CascadeEnds;
uniform vec2 _CascadeTile;     // the size of one in the map
uniform vec3 _ViewAxis;

float ReadShadowMap(vec3 place) {
#ifdef SOFT_SHADOWS
    vec2 reach = 1.5 / vec2(textureSize(_ShadowMap, 0));
    return (texture(_ShadowMap, place + vec3(reach * vec2(1.0, 0.4), 0.0)) +
            texture(_ShadowMap, place + vec3(reach * vec2(-0.4, 1.0), 0.0)) +
            texture(_ShadowMap, place + vec3(reach * vec2(-1.0, -0.4), 0.0)) +
            texture(_ShadowMap, place + vec3(reach * vec2(0.4, -1.0), 0.0))) / 4.0;
#else
    return texture(_ShadowMap, place);
#endif
}

// 1 where nothing that moves hides the sun. A surface that casts shadows itself gives its normal, others zero.
float Sunny(vec3 world, vec3 normal) {
    vec4 reached = step(_CascadeEnds, vec4(dot(world - _Eye, _ViewAxis)));
    vec4 cascade = vec4(1.0, reached.xyz) - reached;
    vec4 window = _CascadeWindows * cascade;

    vec3 lifted = world + normal * (window.w * 2.5 + 0.01);
    vec3 inSunSpace = (_SunSpace * vec4(lifted, 1.0)).xyz;
    vec2 inTile = (inSunSpace.xy - window.xy) * window.z + 0.5;
    vec2 tile = vec2(cascade.y + cascade.w, cascade.z + cascade.w);
    float sunny = ReadShadowMap(vec3((tile + inTile) * _CascadeTile, inSunSpace.z * 0.5 + 0.5));

    vec2 fromCenter = abs(inTile - 0.5);
    return max(fromCenter.x, fromCenter.y) < 0.496 && reached.w == 0.0 ? sunny : 1.0;
}
#else
float Sunny(vec3 world, vec3 normal) {
    return 1.0;
}
#endif
