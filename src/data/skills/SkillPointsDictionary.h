#pragma once

#include <optional>
#include <vector>

#include "data/skills/SkillPointType.h"

namespace Data {

/// A number for each of a handful of skills, in the order they were added.
class SkillPointsDictionary {
public:
    struct Entry {
        SkillPointType Key = SkillPointType::None;
        std::int32_t Value = 0;

        bool operator==(const Entry&) const = default;

        template <class V> static void Fields(V& v) {
            v("Skill", &Entry::Key);
            v("Value", &Entry::Value);
        }
    };
    using value_type = Entry;

    SkillPointsDictionary() = default;
    SkillPointsDictionary(std::initializer_list<Entry> entries);

    /// Throws when the skill is there already.
    void Add(const Entry& entry);
    bool Remove(SkillPointType key);
    void Clear() { _entries.clear(); }

    bool ContainsKey(SkillPointType key) const { return TryGetValue(key).has_value(); }
    bool Contains(const Entry& entry) const { return TryGetValue(entry.Key) == entry.Value; }
    std::optional<std::int32_t> TryGetValue(SkillPointType key) const;
    /// Never adds: throws for a skill that is absent.
    std::int32_t& operator[](SkillPointType key);
    int Count() const { return static_cast<int>(_entries.size()); }

    // As a standard container, for loops and for JSON.
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    void clear() { Clear(); }
    void insert(auto /*end*/, const Entry& item) {
        if (!ContainsKey(item.Key)) Add(item);
    }

private:
    std::vector<Entry> _entries;
};

}  // namespace Data
