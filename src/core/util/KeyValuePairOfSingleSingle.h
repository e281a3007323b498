#pragma once

/// A pair of floats; the states of a character keep a speed for each direction in them.
struct KeyValuePairOfSingleSingle {
    float Key = 0;
    float Value = 0;

    bool operator==(const KeyValuePairOfSingleSingle&) const = default;

    template <class V> static void Fields(V& v) {
        v("Key", &KeyValuePairOfSingleSingle::Key);
        v("Value", &KeyValuePairOfSingleSingle::Value);
    }
};
