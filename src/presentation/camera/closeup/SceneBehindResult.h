#pragma once

#include <memory>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/animation/StateInfo.h"
#include "engine/scene/Component.h"

class Character;
class CharacterBody;
struct MatchEndEventArgs;
struct MatchStatisticsData;
namespace engine {
class Animator;
}

/// Lets the last picture of a match live behind its result, while the game itself stands: the players breathe, look
/// about and rejoice or sigh once more, people clap, the wind blows and the camera drifts. It is beside the director,
/// who has chosen the picture.
class SceneBehindResult : public engine::Component {
public:
    /// After the director, who may still move the camera in the frame that ends the match.
    int Order() const override { return engine::order::Cameras + 1; }

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    struct Deed {
        engine::NameId State;
        int Gesture = 0;  // where the state has several
    };

    struct Actor {
        engine::Ref<Character> Who;
        std::vector<Deed> Acts;  // they take turns
        std::size_t Turn = 0;
        int Gesture = 0;  // of the present one
        float UntilNextAct = 0;
        float Turned = 0;  // to the camera, from 0 to 1
        float Phase = 0;   // so that the two do not look about as one
    };

    void OnFrame() override;
    void OnLateFrame() override;

    void Begin(const MatchEndEventArgs& end);
    void Stop();
    void AddActor(Character* character);
    void Act(Actor& actor, float elapsed) const;
    float DegreesToCamera(const engine::Transform& body) const;
    void LookAbout(const Actor& actor, engine::Animator& animator) const;
    void ShowFace(CharacterBody& body, float share) const;
    void Drift();
    float NodTo(engine::Animator& player) const;

    bool _isOn = false;
    PlayerCourtSides _winner = PlayerCourtSides::None;
    std::shared_ptr<MatchStatisticsData> _match;
    float _seconds = 0;
    float _untilApplause = 0;
    std::vector<Actor> _actors;
    engine::Connections _gazes;

    bool _hasCamera = false;
    glm::vec3 _cameraPlace{0};
    glm::quat _cameraRotation = glm::quat(1, 0, 0, 0);
    float _nod = 0;  // degrees
};
