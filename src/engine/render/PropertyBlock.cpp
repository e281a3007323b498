#include "engine/render/PropertyBlock.h"

#include <algorithm>
#include <deque>

namespace engine {
namespace {

std::deque<std::string>& KnownNames() {
    static std::deque<std::string> names;
    return names;
}

int NumberOf(std::string_view name) {
    auto& names = KnownNames();
    const auto number = std::ranges::find(names, name) - names.begin();
    if (number == std::ssize(names)) names.emplace_back(name);
    return static_cast<int>(number);
}

PropertyId OffsetOf(PropertyId texture) {
    return PropertyId(texture.Name() + "Offset");
}

}  // namespace

PropertyId::PropertyId(std::string_view name) : _number(NumberOf(name)) {}

const std::string& PropertyId::Name() const {
    return KnownNames()[_number];
}

void PropertyBlock::SetTextureOffset(PropertyId texture, glm::vec2 offset) {
    SetVector(OffsetOf(texture), {offset, 0, 0});
}

Color PropertyBlock::GetColor(PropertyId id) const {
    const glm::vec4 value = GetVector(id);
    return {value.r, value.g, value.b, value.a};
}

const PropertyBlock::Value* PropertyBlock::Find(PropertyId id) const {
    const auto entry = std::ranges::find(_values, id, &std::pair<PropertyId, Value>::first);
    return entry == _values.end() ? nullptr : &entry->second;
}

void PropertyBlock::Set(PropertyId id, Value value) {
    const auto entry = std::ranges::find(_values, id, &std::pair<PropertyId, Value>::first);
    if (entry == _values.end()) {
        _values.emplace_back(id, std::move(value));
    } else {
        entry->second = std::move(value);
    }
}

}  // namespace engine
