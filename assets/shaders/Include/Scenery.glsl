// Scenery shows its baked colours as they are stored, in the haze of the distance: vertex colour times texture.

#include "Include/Mesh"
#include "Include/Light"

#ifdef VERTEX
uniform vec2 _MainTexOffset;
out vec3 tint;
out vec2 place;
out float fog;

void Show(vec3 world) {
    fog = FogAt(world);
#ifdef TEXTURED
    tint = color.rgb * (1.0 - fog);
#else
    tint = mix(color.rgb, _FogColor, fog);
#endif
    place = uv + _MainTexOffset;
    Place(world);
}
#else
uniform sampler2D _MainTex;
in vec3 tint;
in vec2 place;
in float fog;

vec4 BakedColor() {
#ifdef TEXTURED
    vec4 texel = texture(_MainTex, place);
    return vec4(texel.rgb * tint + _FogColor * fog, texel.a);
#else
    return vec4(tint, 1.0);
#endif
}
#endif
