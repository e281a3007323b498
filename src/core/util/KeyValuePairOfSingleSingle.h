#pragma once

/// A pair of floats. The states of a character use it to store a speed for a direction.
struct KeyValuePairOfSingleSingle {
    float Key = 0;
    float Value = 0;

    bool operator==(const KeyValuePairOfSingleSingle&) const = default;

    template <class V> static void Fields(V& v) {
        v("Key", &KeyValuePairOfSingleSingle::Key);
        v("Value", &KeyValuePairOfSingleSingle::Value);
    }
};
