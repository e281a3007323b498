#pragma once

#include "engine/platform/App.h"

struct BuildVersion {
    /// 12 hexadecimal digits that tell which build a report or a record came from.
    static std::string_view ID() { return engine::App::BuildId(); }
};
