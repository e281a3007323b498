#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"

/// Remembers objects without keeping them alive, so that developers can see which recordings are still in memory.
class ReferenceManager {
public:
    /// None if the key is unknown, or if the object no longer exists; then the key is forgotten.
    std::shared_ptr<const void> Get(std::string_view key);
    void Set(const std::string& key, std::weak_ptr<const void> object) { _refs[key] = std::move(object); }

    /// One line for each key, which says whether the object still exists.
    std::string ToString() const;

private:
    engine::OrderedMap<std::string, std::weak_ptr<const void>> _refs;
};
