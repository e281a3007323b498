#include "engine/storage/Prefs.h"

#include "engine/base/Statics.h"
#include "engine/storage/StoredObject.h"

namespace engine {
namespace {

/// Each value is wrapped in its type, which JSON alone would not keep: "volume": {"float": 1}.
StoredObject& Store() {
    static StoredObject store("/preferences.json", Files::Access::Usual);
    return store;
}

const StaticReset forgetUnsaved{[] { Store().Forget(); }};

void Put(std::string_view key, const char* type, Json value) {
    Store().Set(key, Json::Object{{type, std::move(value)}});
}

}  // namespace

std::int32_t Prefs::GetInt(std::string_view key, std::int32_t defaultValue) {
    return Store().Get(key)["int"].As(defaultValue);
}

float Prefs::GetFloat(std::string_view key, float defaultValue) {
    return Store().Get(key)["float"].As(defaultValue);
}

std::string Prefs::GetString(std::string_view key, std::string_view defaultValue) {
    return Store().Get(key)["text"].As(std::string(defaultValue));
}

void Prefs::SetInt(std::string_view key, std::int32_t value) {
    Put(key, "int", value);
}

void Prefs::SetFloat(std::string_view key, float value) {
    Put(key, "float", value);
}

void Prefs::SetString(std::string_view key, std::string_view value) {
    Put(key, "text", value);
}

bool Prefs::Has(std::string_view key) {
    return !Store().Get(key).IsNull();
}

std::vector<std::string> Prefs::Keys() {
    return Store().Keys();
}

void Prefs::Delete(std::string_view key) {
    Store().Remove(key);
}

void Prefs::DeleteAll() {
    Store().Clear();
}

bool Prefs::Save() {
    return Store().Save();
}

std::string Prefs::UnreadableFile() {
    return Store().UnreadableFile();
}

}  // namespace engine
