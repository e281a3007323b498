#include "core/runtime/ReferenceManager.h"

#include "engine/base/Format.h"

std::shared_ptr<const void> ReferenceManager::Get(std::string_view key) {
    const auto found = _refs.find(key);
    if (found == _refs.end()) return nullptr;

    std::shared_ptr<const void> object = found->second.lock();
    if (!object) _refs.erase(key);
    return object;
}

std::string ReferenceManager::ToString() const {
    std::string text;
    for (const auto& [key, object] : _refs) text += engine::Format("\n{0} {1}", key, !object.expired());
    return text;
}
