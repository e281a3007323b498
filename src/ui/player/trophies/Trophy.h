#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

struct PlayerData;
namespace Data {
struct TournamentInfo;
}
namespace engine {
class Material;
class Texture;
}  // namespace engine

/// The model of a cup or a plate with its winner's name on the plinth. It turns once in eight seconds.
class Trophy : public engine::Component {
public:
    /// Below `parent`, with the file's four parts; none when there is no such model.
    static Trophy* Make(engine::SceneObject& parent, std::string_view model);

    /// Writes on it who won what; 0 is no year. A cup has the tournament's logo in relief, a plate has it in print.
    void Init(const Data::TournamentInfo& tournament, const PlayerData& player, int tournamentLevel, int year);

private:
    void OnFrame() override;
    void Turn(float angle);

    float _angle = 0;  // degrees
    std::shared_ptr<engine::Material> _logo, _base;
    bool _isCup = false;
};
