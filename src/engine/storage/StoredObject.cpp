#include "engine/storage/StoredObject.h"

#include <cstdio>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace engine {

Json StoredObject::Get(std::string_view key) {
    const std::lock_guard lock(_mutex);
    return Content()[key];
}

std::vector<std::string> StoredObject::Keys() {
    const std::lock_guard lock(_mutex);
    std::vector<std::string> keys;
    for (const auto& [key, value] : Content().Members()) keys.push_back(key);
    return keys;
}

void StoredObject::Set(std::string_view key, Json value) {
    const std::lock_guard lock(_mutex);
    Content().Set(key, std::move(value));
}

void StoredObject::Remove(std::string_view key) {
    const std::lock_guard lock(_mutex);
    Content().Remove(key);
}

void StoredObject::Clear() {
    const std::lock_guard lock(_mutex);
    _content = Json::Object();
}

bool StoredObject::Save() {
    const std::lock_guard lock(_mutex);
    try {
        const std::string text = Content().ToString(/*indent*/ 2);
        if (!_unreadableFile.empty()) return false;
        const std::string path = Files::SavesPath(_name);
        if (text == _saved && Files::Exists(path)) return true;

        Files::Write(path, AsBytes(text), _access);
        _saved = text;
        return true;
    } catch (const FileError& error) {
        Log::Warning(error.what());
        return false;
    }
}

void StoredObject::Forget() {
    const std::lock_guard lock(_mutex);
    _content.reset();
    _saved.clear();
    _unreadableFile.clear();
    _damagedCopy.clear();
}

std::string StoredObject::UnreadableFile() {
    const std::lock_guard lock(_mutex);
    Content();
    return _unreadableFile;
}

std::string StoredObject::DamagedCopy() {
    const std::lock_guard lock(_mutex);
    Content();
    return _damagedCopy;
}

Json& StoredObject::Content() {
    if (!_content) {
        _content = Json::Object();
        Read(Files::SavesPath(_name));
    }
    return *_content;
}

void StoredObject::Read(const std::string& path) {
    std::optional<std::string> text;
    try {
        text = Files::ReadText(path);
    } catch (const FileError& error) {
        _unreadableFile = path;
        return Log::Warning(error.what());
    }
    if (!text) return;

    std::optional<Json> content = Json::TryParse(*text);
    if (content && content->IsObject()) {
        _content = std::move(content);
        // A copy of the secrets that somebody has put back may be open to others, until it is written again.
        if (_access == Files::Access::Usual) _saved = std::move(*text);
    } else {
        PutAside(path);
    }
}

/// The next Save would write over what may be the only key to an account, and so would the next copy.
void StoredObject::PutAside(const std::string& path) {
    std::string copy = path + ".damaged";
    for (int number = 2; Files::Exists(copy); ++number) copy = Format("{0}.damaged-{1}", path, number);

    if (std::rename(path.c_str(), copy.c_str()) == 0) {
        _damagedCopy = copy;
        Log::Warning(Format("{0} is damaged and starts empty; it is kept as {1}", path, copy));
    } else {
        _unreadableFile = path;
        Log::Warning(Format("{0} is damaged and cannot be put aside", path));
    }
}

}  // namespace engine
