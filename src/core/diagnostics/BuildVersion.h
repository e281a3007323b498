#pragma once

#include "engine/platform/App.h"

struct BuildVersion {
    /// 12 hexadecimal digits that name the build, so that a report shows where it came from.
    static std::string_view ID() { return engine::App::BuildId(); }
};
