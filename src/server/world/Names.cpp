#include "server/world/Names.h"

#include "engine/formats/Json.h"
#include "engine/storage/Resources.h"

namespace Server {

const Names& Names::All() {
    static const Names names = [] {
        const auto file = engine::Resources::Load<engine::Json>("server/Names");
        if (!file) throw engine::Exception("The asset server/Names is missing.");
        return file->As<Names>();
    }();
    return names;
}

}  // namespace Server
