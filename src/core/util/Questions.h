#pragma once

#include <cstdint>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

/// For developers: put it on any object, and the log shows when the engine calls that object's functions.
class Questions : public engine::Component {
public:
    std::int32_t ID = 0;

    void FuncA() const {
        FuncB(1);
        engine::Log::Info("1");
    }
    void FuncB(const auto&) const {}

protected:
    void OnCreate() override { Tell("OnCreate"); }
    void OnEnable() override { Tell("OnEnable"); }
    void OnStart() override { Tell("OnStart"); }

private:
    void Tell(std::string_view hook) const { engine::Log::Info(engine::Format("Questions {0}: {1}", ID, hook)); }
};
