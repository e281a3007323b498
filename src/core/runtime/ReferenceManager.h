#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/OrderedMap.h"

/// Watches objects without keeping them alive, so that a developer can see which recordings are still in memory.
class ReferenceManager {
public:
    /// None for an unknown key, and for an object that is gone, whose key is then forgotten.
    std::shared_ptr<const void> Get(std::string_view key);
    void Set(const std::string& key, std::weak_ptr<const void> object) { _refs[key] = std::move(object); }

    /// A line for each key, which tells whether its object lives.
    std::string ToString() const;

private:
    engine::OrderedMap<std::string, std::weak_ptr<const void>> _refs;
};
