// Where the sun reaches a floor, as it was baked: a figure that walks through the shade of a tree does not darken it twice.

#ifdef FRAGMENT
uniform sampler2D _SunMask;
uniform vec4 _Area;  // what it covers: smallest x and z, largest x and z

float BakedSun(vec3 world) {
    return texture(_SunMask, (world.xz - _Area.xy) / (_Area.zw - _Area.xy)).r;
}
#endif
