/*
 * Fills the hash table in which parameter names are looked up.
 */
#include "engine/animation/AnimatorParameters.h"

#include <bit>

#include "engine/animation/ControllerAsset.h"

namespace engine {

void AnimatorParameters::Reset(std::span<const AnimatorParameter> declared) {
    constexpr std::size_t PlacesPerName = 4;
    // More than four places per name, so PlaceOf meets an empty one and ends. The power of two
    // lets it use size - 1 as a mask: 3 names give bit_ceil(13) = 16.
    _entries.assign(std::bit_ceil(declared.size() * PlacesPerName + 1), {});
    for (const AnimatorParameter& parameter : declared) {
        _entries[PlaceOf(parameter.Name)] = {parameter.Name, parameter.Default};
    }
}

}  // namespace engine
