#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

using Trace = std::vector<std::string>;

/// Writes "name.Hook" into a trace for every hook, and does what a test has hung on that hook.
class Probe : public engine::Component {
public:
    using Actions = std::map<std::string, std::function<void(Probe&)>>;

    static Probe& On(engine::SceneObject& object, Trace& trace, Actions actions = {},
                     int order = engine::order::Default) {
        return object.Add<Probe>([&](Probe& probe) {
            probe._trace = &trace;
            probe._actions = std::move(actions);
            probe._order = order;
        });
    }

    int Order() const override { return _order; }
    void Hear() { Note("Hear"); }

    using Component::WhileAlive;
    using Component::WhileEnabled;

protected:
    void OnCreate() override { Note("Create"); }
    void OnEnable() override { Note("Enable"); }
    void OnStart() override { Note("Start"); }
    void OnStep() override { Note("Step"); }
    void OnFrame() override { Note("Frame"); }
    void OnLateFrame() override { Note("Late"); }
    void OnDisable() override { Note("Disable"); }
    void OnApplicationPause(bool) override { Note("Pause"); }
    void OnApplicationQuit() override { Note("Quit"); }
    void OnDestroy() override { Note("Destroy"); }

private:
    void Note(const std::string& hook) {
        _trace->push_back(Object().Name + "." + hook);
        if (_actions.contains(hook)) _actions[hook](*this);
    }

    Trace* _trace = nullptr;
    Actions _actions;
    int _order = 0;
};

/// Empties the trace and returns the entries that end as given.
inline Trace Take(Trace& trace, std::string_view ending = "") {
    Trace taken = std::exchange(trace, {});
    std::erase_if(taken, [&](const std::string& entry) { return !entry.ends_with(ending); });
    return taken;
}
