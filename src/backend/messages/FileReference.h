#pragma once

#include <string>

#include "engine/formats/Json.h"

namespace Networking {

/// An uploaded file as an argument of a request.
struct FileReference {
    std::string Name;  // the server's name for it
    std::string Url;

    engine::Json ToJson() const { return engine::Json::Object{{"__type", "File"}, {"name", Name}, {"url", Url}}; }

    bool FromJson(const engine::Json& json) {
        if (json["__type"] != engine::Json("File") || !json["name"].IsText()) return false;

        Name = json["name"].As<std::string>();
        Url = json["url"].As<std::string>();
        return true;
    }
};

}  // namespace Networking
