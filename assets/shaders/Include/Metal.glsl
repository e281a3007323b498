// Polished metal: it mirrors a bright sky over a dark floor, and the sun.

vec3 Metal(vec3 color, vec3 normal, vec3 world) {
    vec3 mirrored = reflect(normalize(world - _Eye), normal);
    float sky = smoothstep(-0.5, 0.9, mirrored.y);
    float sun = max(dot(mirrored, _ToSun), 0.0);
    vec3 light = mix(_GroundLight, 2.0 * _SkyLight, sky) + _SunLight * (0.45 * max(dot(normal, _ToSun), 0.0) + pow(sun, 24.0));
    return pow(Shoulder(pow(color, vec3(2.2)) * light + 0.35 * _SunLight * pow(sun, 160.0)), vec3(1.0 / 2.2));
}
