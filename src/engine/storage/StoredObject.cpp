#include "engine/storage/StoredObject.h"

#include <cstdio>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace engine {

Json StoredObject::Get(std::string_view key) {
    const std::lock_guard lock(_mutex);
    return Content()[key];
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
        Files::Write(Files::SavesPath(_name), AsBytes(Content().ToString(/*indent*/ 2)), _access);
        return true;
    } catch (const FileError& error) {
        Log::Warning(error.what());
        return false;
    }
}

void StoredObject::Forget() {
    const std::lock_guard lock(_mutex);
    _content.reset();
}

Json& StoredObject::Content() {
    if (_content) return *_content;

    _content = Json::Object();
    try {
        if (const auto text = Files::ReadText(Files::SavesPath(_name))) _content = Json::Parse(*text);
    } catch (const Exception&) {
        // The parser's message quotes the file, which may hold a password.
        Log::Warning(Format("{0} cannot be read and starts empty", _name));

        // The next Save would write over what may be the only key to an account.
        const std::string path = Files::SavesPath(_name);
        std::rename(path.c_str(), (path + ".damaged").c_str());
    }
    return *_content;
}

}  // namespace engine
