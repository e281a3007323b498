#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/ui/draw/UiSprite.h"

class Trophy;
namespace Data {
struct TournamentScheduleRecord;
}
namespace engine {
class Camera;
class Texture;
}  // namespace engine

/// The stage on which the player's tournament trophies stand, in the same daylight in every club. Its camera draws one
/// at a time into a square texture that all views share, for as long as somebody shows it.
class TrophiesRenderer : public engine::Component {
public:
    /// Width by height of a card with a trophy.
    static constexpr float TrophyCardAspect = 0.7764706f;

    /// Made when it is first asked for.
    static TrophiesRenderer& Instance();

    /// The trophy turns in the texture until StopRenderTrophy, or until another takes its place. Only the first two
    /// places have one; for others the texture stays empty.
    std::shared_ptr<const engine::Texture> StartRenderTrophy(const Data::TournamentScheduleRecord& tournament,
                                                             int place, int level, int size = 1024);
    void StopRenderTrophy();

    /// A still picture, drawn once for each trophy. Drawing it ends a trophy that turns.
    engine::UiSprite GetSpriteForTournament(const Data::TournamentScheduleRecord& tournament, int place, int level);

private:
    void OnCreate() override;
    void RemoveTrophy();

    engine::Ref<engine::Camera> _camera;
    engine::Ref<Trophy> _currentTrophy;
    std::map<std::string, engine::UiSprite> _stills;
};
