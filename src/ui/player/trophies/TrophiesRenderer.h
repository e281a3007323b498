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

/// The stage on which the player's tournament trophies stand, lit the same in every club. Its camera draws one trophy
/// at a time into a square texture, which all views share, while somebody shows it.
class TrophiesRenderer : public engine::Component {
public:
    /// The width of a trophy's card divided by its height.
    static constexpr float TrophyCardAspect = 0.7764706f;

    /// The only stage, which is created when it is first asked for.
    static TrophiesRenderer& Instance();

    /// Draws a turning trophy into the texture until StopRenderTrophy is called or another trophy takes its place. Only
    /// the first two places have a trophy; for others the texture stays empty.
    std::shared_ptr<const engine::Texture> StartRenderTrophy(const Data::TournamentScheduleRecord& tournament,
                                                             int place, int level, int size = 1024);
    void StopRenderTrophy();

    /// A still picture, drawn once for each trophy. Drawing one ends the drawing of a turning trophy.
    engine::UiSprite GetSpriteForTournament(const Data::TournamentScheduleRecord& tournament, int place, int level);

private:
    void OnCreate() override;
    void RemoveTrophy();

    engine::Ref<engine::Camera> _camera;
    engine::Ref<Trophy> _currentTrophy;
    std::map<std::string, engine::UiSprite> _stills;
};
