/*
 * Keeps a few skills in a vector and searches it from the front. Add refuses a skill that is
 * present, so each occurs once at most and the first match is the only one.
 */
#include "data/skills/SkillPointsDictionary.h"

#include "engine/base/ArgumentException.h"

namespace Data {

SkillPointsDictionary::SkillPointsDictionary(std::initializer_list<Entry> entries) {
    // Goes through Add, so a list that names a skill twice throws.
    for (const Entry& entry : entries) Add(entry);
}

void SkillPointsDictionary::Add(const Entry& entry) {
    if (ContainsKey(entry.Key)) throw engine::ArgumentException("key", "Key already exist");
    _entries.push_back(entry);
}

bool SkillPointsDictionary::Remove(SkillPointType key) {
    return std::erase_if(_entries, [key](const Entry& entry) { return entry.Key == key; }) > 0;
}

std::optional<std::int32_t> SkillPointsDictionary::TryGetValue(SkillPointType key) const {
    const auto found = std::ranges::find(_entries, key, &Entry::Key);
    if (found == _entries.end()) return std::nullopt;
    return found->Value;
}

// The reference points into the vector: do not keep it across Add or Remove, which can move the
// entries.
std::int32_t& SkillPointsDictionary::operator[](SkillPointType key) {
    const auto found = std::ranges::find(_entries, key, &Entry::Key);
    if (found == _entries.end()) throw engine::ArgumentException("key", "Key is not in the dictionary");
    return found->Value;
}

}  // namespace Data
