#pragma once

#include <string_view>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "core/types/SurfaceType.h"
#include "data/catalogue/ClubTypes.h"
#include "engine/scene/Component.h"

class CourtAreas;
class LightController;
class Scenery;
enum class CourtLocation;
struct GoalEventArgs;
namespace engine {
class Scene;
}

/// The courts of a location, on the object tagged "Club" that each location's scene has: `Grid::ENV->Club()`.
class ClubController : public engine::Component {
public:
    static constexpr const char* ObjectTag = "Club";

    /// Makes that object, with the one outdoor court of the club. It brings no scenery.
    static ClubController& Build(engine::Scene& scene, ClubTypes club);

    /// The court on which matches are played.
    ::CourtAreas* CourtAreas = nullptr;
    std::vector<::CourtAreas*> Courts;
    /// The ground in free practice and in the empty location. Everywhere else the catalogue says what the ball lands
    /// on.
    SurfaceType CourtSurfaceType = SurfaceType::Clay;

    /// None without a picture.
    engine::Ref<::LightController> LightController;

    /// Takes the first court of that kind; none if the club has none.
    void SetActiveCourt(CourtLocation location);

    /// Adds what only a picture needs: the cameras, and the scenery of that name, whose spectators cheer every point.
    void Show(std::string_view sceneryName);

    /// False when the file of the scenery is missing or damaged: a bare court in a meadow then stands in for it.
    bool HasOwnScenery() const { return _hasOwnScenery; }

private:
    /// Builds the scenery and returns whether that was possible.
    bool BuildScenery(std::string_view name);
    void OnGoal(const GoalEventArgs& goal);

    engine::Ref<Scenery> _scenery;
    bool _hasOwnScenery = true;
};
