// How much of a pixel something thin covers. Worked out, it is smooth at any distance and without multisampling.

#ifdef FRAGMENT
// How far `value` changes across this pixel.
vec2 Footprint(vec2 value) {
    vec2 x = dFdx(value), y = dFdy(value);
    return max(sqrt(x * x + y * y), 1e-5);
}

// The stretch from `low` to `high`.
float Band(float value, float low, float high, float footprint) {
    return clamp((min(value + footprint / 2.0, high) - max(value - footprint / 2.0, low)) / footprint, 0.0, 1.0);
}

// Stripes of the given width, one at every whole number.
vec2 Stripes(vec2 value, float width, vec2 footprint) {
    vec2 from = value - footprint / 2.0, to = value + footprint / 2.0;
    return ((floor(to) - floor(from)) * width + min(fract(to), width) - min(fract(from), width)) / footprint;
}
#endif
