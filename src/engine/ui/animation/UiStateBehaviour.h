#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

class UiAnimator;

/// Code that belongs to a state of an interface animator. Every animator makes its own, so it may keep fields.
class UiStateBehaviour {
public:
    virtual ~UiStateBehaviour() = default;

    virtual void OnEnter(UiAnimator&) {}
    /// 0 first, then growing past 1. A state is not left by its own end before an update with 1 or more.
    virtual void OnUpdate(UiAnimator&, float /*normalizedTime*/) {}
    /// Always comes, also when the object is hidden or destroyed.
    virtual void OnExit(UiAnimator&) {}

    /// None for a name that no UiBehaviourClass has entered.
    static std::unique_ptr<UiStateBehaviour> Make(const std::string& name);

    using Factory = std::function<std::unique_ptr<UiStateBehaviour>()>;
    static void Register(std::string name, Factory make);
};

/// Lets definitions name a behaviour: `const engine::UiBehaviourClass<BlockScreen> blockScreenClass{"BlockScreen"};`
template <class T> struct UiBehaviourClass {
    explicit UiBehaviourClass(std::string name) {
        UiStateBehaviour::Register(std::move(name), [] { return std::make_unique<T>(); });
    }
};

}  // namespace engine
