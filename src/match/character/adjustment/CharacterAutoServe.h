#pragma once

#include <glm/vec3.hpp>
#include <memory>

#include "core/session/OwnedFixedRoutine.h"
#include "match/character/model/CharacterComponent.h"

struct NewServeEventArgs;
struct SetHitPointEventArgs;

/// Serves for a character that does not serve in time, whoever commands it: Character::AutoServe. Lessons and replays
/// switch it off.
class CharacterAutoServe : public CharacterComponent {
public:
    /// The seconds that a server has.
    float AutoServeTime = 20;

protected:
    void OnEnable() override;
    void OnDisable() override { StopWaiting(); }

private:
    void OnNewServe(const NewServeEventArgs& serve);
    void OnSetHitPoint(const SetHitPointEventArgs& shot);

    void StartWaiting();
    void StopWaiting();
    engine::FixedRoutine ServeWhenTimeIsUp();
    glm::vec3 ChooseTarget() const;

    OwnedFixedRoutine _autoServeFixedCoroutine;
};
