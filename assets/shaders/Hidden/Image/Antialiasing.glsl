// Finds an edge from the brightness at a pixel's four corners, and blurs along it, never across.

#include "Include/ScreenPass"

#ifdef FRAGMENT
float BrightnessAt(vec2 place) {
    return Luminance(texture(_MainTex, place).rgb);
}

vec4 Shade(vec2 place) {
    const float faintestEdge = 0.06, longestReach = 2.0;
    vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0));
    float rising = BrightnessAt(place + texel * vec2(0.5, 0.5)) - BrightnessAt(place - texel * vec2(0.5, 0.5));
    float falling = BrightnessAt(place + texel * vec2(0.5, -0.5)) - BrightnessAt(place - texel * vec2(0.5, -0.5));
    vec2 across = vec2(rising + falling, rising - falling);

    // The closer an edge runs to a row or a column, the longer are its steps.
    vec2 along = vec2(-across.y, across.x) / (2.0 * min(abs(across.x), abs(across.y)) + 0.05);
    vec2 reach = clamp(along, -longestReach, longestReach) * texel * step(faintestEdge, length(across));
    return (texture(_MainTex, place - reach) + texture(_MainTex, place - reach / 3.0) +
            texture(_MainTex, place + reach) + texture(_MainTex, place + reach / 3.0)) / 4.0;
}
#endif
