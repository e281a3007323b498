#include "engine/animation/AnimatorParameters.h"

#include <algorithm>

#include "engine/animation/ControllerAsset.h"

namespace engine {

void AnimatorParameters::Reset(std::span<const AnimatorParameter> declared) {
    _entries.clear();
    for (const AnimatorParameter& parameter : declared) _entries.push_back({parameter.Name, parameter.Default});
}

double AnimatorParameters::Get(NameId name) const {
    const auto found = std::ranges::find(_entries, name, &Entry::Name);
    return found == _entries.end() ? 0 : found->Value;
}

void AnimatorParameters::Set(NameId name, double value) {
    const auto found = std::ranges::find(_entries, name, &Entry::Name);
    if (found != _entries.end()) found->Value = value;
}

}  // namespace engine
