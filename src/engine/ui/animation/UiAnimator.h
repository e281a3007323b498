#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/UiMotion.h"
#include "engine/ui/animation/UiStateBehaviour.h"

namespace engine {

/// Plays a UiMotion on its object and those below it, on real time: animator="Window" in a layout. It enters the first
/// state whenever it is enabled, and takes at most one transition a frame.
class UiAnimator : public Component {
public:
    /// What the tracks of the property "value" write.
    float Value = 0;

    /// None stops it. Throws a LayoutError for a behaviour or a target that does not exist.
    void SetMotion(std::shared_ptr<const UiMotion> motion);

    /// A trigger stays set until a transition uses it, also while the animator is hidden.
    void SetTrigger(std::string_view name) { _triggers.emplace(name); }
    void ResetTrigger(std::string_view name) { _triggers.erase(std::string(name)); }
    void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
    void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value) { _parameters[std::string(name)] = value; }
    float GetFloat(std::string_view name) const;

    /// The state that plays; empty while the animator is not running.
    std::string_view StateName() const;
    float NormalizedTime() const;

    template <class V> static void Fields(V& v) { v("animator", &UiAnimator::SetMotion); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Update();
    const UiMotion::Transition* DueTransition() const;
    void Enter(int state);
    void Exit();
    void Sample();
    void Apply(const UiMotion::Track& track, const UiMotion::Key& key);
    SceneObject* TargetOf(const UiMotion::Track& track) const;
    template <class Call> void TellBehaviours(int state, Call call);

    std::shared_ptr<const UiMotion> _motion;
    std::vector<std::vector<std::shared_ptr<UiStateBehaviour>>> _behaviours;  // for each state
    std::set<std::string, std::less<>> _triggers;
    std::map<std::string, float, std::less<>> _parameters;

    std::optional<int> _state;
    float _seconds = 0;
    int _updates = 0;  // in this state
};

}  // namespace engine
