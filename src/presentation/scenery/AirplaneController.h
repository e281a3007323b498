#pragma once

#include <memory>
#include <optional>

#include "data/catalogue/TournamentsData.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace engine {
class Camera;
}

/// Writes the banner that the plane tows: the tournament that the player could join now, or a welcome. One serves all
/// locations.
class AirplaneController : public engine::Component {
public:
    /// Made at the first call; it survives the loads of locations.
    static AirplaneController& Instance();

    /// How many matches were played since the player has moved to another club. It decides where the plane's next pass
    /// begins.
    int ShiftPositionCounter = 0;

    /// Chosen whenever a location has been loaded.
    const std::optional<Data::TournamentScheduleRecord>& AnnouncedTournament() const { return _announcedTournament; }

    /// The picture for the banner's material.
    std::shared_ptr<const engine::Texture> Banner() const;

    template <class V> static void Fields(V& v) {
        v("_logoImage", &AirplaneController::_logoImage);
        v("_text", &AirplaneController::_text);
    }

protected:
    void OnCreate() override;

private:
    void OnClubLoaded();
    void RenderTournament(const Data::TournamentInfo& tournament);
    void SetText(const std::string& text);

    engine::Ref<engine::Image> _logoImage;
    engine::Ref<engine::Text> _text;
    engine::Ref<engine::Camera> _camera;  // on only while it takes the one picture that is needed
    std::optional<Data::TournamentScheduleRecord> _announcedTournament;
};
