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
    /// Creates the trophy below `parent` from the model file and its four parts; none when there is no such file.
    static Trophy* Make(engine::SceneObject& parent, std::string_view model);

    /// Writes on the trophy who won it and when; a year of 0 is left out. The tournament's logo is raised on a cup, and
    /// printed on a plate.
    void Init(const Data::TournamentInfo& tournament, const PlayerData& player, int tournamentLevel, int year);

private:
    void OnFrame() override;
    void Turn(float angle);

    float _angle = 0;  // degrees
    std::shared_ptr<engine::Material> _logo, _base;
    bool _isCup = false;
};
