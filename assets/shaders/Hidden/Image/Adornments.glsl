// Occlusion, bloom and contrast in one pass; each counts as much as its effect says, and not at all if that is off.

#include "Include/ScreenPass"
#include "Include/Antialiasing"

#ifdef FRAGMENT
uniform sampler2D _Creases;
uniform sampler2D _Glow;
uniform sampler2D _Surroundings;
uniform float _Occlusion;
uniform float _Bloom;
uniform float _Contrast;

vec4 Shade(vec2 place) {
#ifdef SMOOTH
    vec4 scene = Smoothed();
#else
    vec4 scene = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0);
#endif
    vec3 color = scene.rgb * (1.0 - _Occlusion * texture(_Creases, place).r);

    // The glow takes the room that a pixel has left, so that nothing burns out.
    color += (1.0 - color) * texture(_Glow, place).rgb * _Bloom;

    // A pixel moves away from the brightness of its surroundings, but never into black or white: there folds would be
    // lost. The limits keep halos off strong edges.
    // A bright halo is seen sooner, and soonest round a dark figure before a pale sky.
    float own = Luminance(color), darkest = 0.1, brightest = 0.035 * (1.0 - own);
    float difference = clamp(own - Luminance(texture(_Surroundings, place).rgb), -darkest, brightest);
    return vec4(color + color * (1.0 - color) * difference * _Contrast, scene.a);
}
#endif
