#pragma once

#include <vector>

#include "engine/scene/Component.h"

class CharacterBody;
namespace engine {
class Transform;
}

/// Swings a body's skirt and long hair. They hang on bones of their own, which no animator turns: each bone's tip is
/// a weight on a spring. Only the shown reading of these bones is touched, so no match can depend on it.
/// CharacterBody::ResetClothSimulation is the way to reach it.
class CharacterCloth : public engine::Component {
public:
    /// Everything hangs as it was modelled, and forgets how it has moved.
    void SwitchOff();
    void SwitchOn(float fadeSeconds);
    bool IsOn() const { return _isOn; }

protected:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    struct Spring {
        engine::Transform* Bone;  // of this body, and there for as long as it is
        glm::vec3 RestTip;        // against the bone
        engine::Placement Hung;   // of the bone against the hips, while the legs stand straight
        bool IsHair;
        glm::vec3 Tip, Velocity;  // in the world
        glm::vec3 LastRestTip;
    };

    void Swing(Spring& spring, float seconds) const;
    engine::Placement RestOf(const Spring& spring) const;
    glm::vec3 OutwardsOf(const Spring& spring) const;
    glm::vec3 OutsideBody(glm::vec3 tip, bool isHair) const;
    void Rest();

    CharacterBody* _body = nullptr;
    std::vector<Spring> _springs;
    bool _isOn = true;
    bool _isMoving = false;  // the tips have their places
    float _weight = 1, _fadeSeconds = 0;
};
