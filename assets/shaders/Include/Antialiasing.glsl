// Finds an edge from the brightness of a pixel's four neighbours, and blurs along it, never across. It reads each once,
// without filtering, because it is what smooths the picture where processors draw.

#ifdef FRAGMENT
vec3 ColorAt(int x, int y) {
    return texelFetch(_MainTex, ivec2(x, y), 0).rgb;
}

vec4 Smoothed() {
    const float faintestEdge = 0.06, share = 0.6;  // of the neighbours, in the pixel of an edge
    ivec2 at = ivec2(gl_FragCoord.xy), last = textureSize(_MainTex, 0) - 1;
    ivec2 before = max(at - 1, 0), next = min(at + 1, last);
    vec4 own = texelFetch(_MainTex, at, 0);
    vec3 left = ColorAt(before.x, at.y), right = ColorAt(next.x, at.y);
    vec3 below = ColorAt(at.x, before.y), above = ColorAt(at.x, next.y);

    vec2 across = vec2(Luminance(right - left), Luminance(above - below));
    across *= across;
    float strength = across.x + across.y;
    float blur = strength > faintestEdge * faintestEdge ? share : 0.0;
    vec2 weight = across * (0.5 * blur / max(strength, 1e-5));
    return vec4(own.rgb * (1.0 - blur) + (left + right) * weight.y + (below + above) * weight.x, own.a);
}
#endif
