#pragma once

#include <span>
#include <vector>

#include "engine/animation/StateInfo.h"

namespace engine {

struct AnimatorParameter;

/// The parameter values of one animator. Unknown names read as 0 and are not written.
class AnimatorParameters {
public:
    /// Takes over the names with their defaults.
    void Reset(std::span<const AnimatorParameter> declared);

    /// A double holds every float and every int exactly, so one kind of value serves all types.
    double Get(NameId name) const;
    void Set(NameId name, double value);

private:
    struct Entry {
        NameId Name;
        double Value;
    };

    std::vector<Entry> _entries;  // a dozen: searching through them beats any map
};

}  // namespace engine
