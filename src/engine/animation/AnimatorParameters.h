#pragma once

#include <cstddef>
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
    double Get(NameId name) const { return _entries[PlaceOf(name)].Value; }
    void Set(NameId name, double value) {
        Entry& entry = _entries[PlaceOf(name)];
        if (entry.Name != 0) entry.Value = value;
    }

private:
    struct Entry {
        NameId Name = 0;  // an empty place has none
        double Value = 0;
    };

    /// Where the name is, or else an empty place. A name is a hash already, so its last bits say where to begin.
    std::size_t PlaceOf(NameId name) const {
        const std::size_t lastPlace = _entries.size() - 1;
        std::size_t place = static_cast<std::uint32_t>(name) & lastPlace;
        while (_entries[place].Name != name && _entries[place].Name != 0) place = (place + 1) & lastPlace;
        return place;
    }

    std::vector<Entry> _entries = std::vector<Entry>(1);  // a power of two, most of them empty
};

}  // namespace engine
