// The scene's light. Everything named Light is linear, everything named Color is a display colour.

uniform vec3 _Eye;
uniform vec3 _ToSun;
uniform vec3 _SunLight;
uniform vec3 _SkyLight;
uniform vec3 _EquatorLight;
uniform vec3 _GroundLight;
uniform vec3 _ShadeColor;  // times this, sunlit ground looks shaded
uniform vec3 _FogColor;
uniform vec2 _Fog;  // where it starts, and its density

float FogAt(vec3 world) {
    return 1.0 - exp(-max(distance(world, _Eye) - _Fog.x, 0.0) * _Fog.y);
}

// Unchanged up to the knee, then a roll-off that never reaches white. The scenery was baked with the same curve.
vec3 Shoulder(vec3 light) {
    const float knee = 0.72;
    return min(light, knee) + (1.0 - knee) * (1.0 - exp(-max(light - knee, 0.0) / (1.0 - knee)));
}

// How a surface of this colour looks; `sunny` is 0 where something hides the sun.
vec3 Lit(vec3 color, vec3 normal, float sunny) {
    const float wrap = 0.15;
    vec3 sun = _SunLight * sunny * max((dot(normal, _ToSun) + wrap) / (1.0 + wrap), 0.0);
    vec3 ambient = mix(_EquatorLight, normal.y > 0.0 ? _SkyLight : _GroundLight, abs(normal.y));
    return pow(Shoulder(pow(color, vec3(2.2)) * (sun + ambient)), vec3(1.0 / 2.2));
}
