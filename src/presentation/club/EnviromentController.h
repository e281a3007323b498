#pragma once

#include "core/types/SurfaceType.h"
#include "data/catalogue/ClubTypes.h"
#include "engine/scene/Component.h"

class CameraController;
class ClubController;
class CourtAreas;

/// Knows which location is loaded and what is in it. There is one: Grid::ENV.
class EnviromentController : public engine::Component {
public:
    /// The picture has changed from a match to the club behind the menus.
    static inline engine::Event<> SwitchToClub_E;
    /// The player is back in their own club, and the screen has faded in.
    static inline engine::Event<> ReturnToMyClub_E;

    /// None while no location is shown.
    engine::Ref<::CameraController> CameraController;

    /// None while no location is loaded.
    ClubController* Club() const { return _club.Get(); }
    ClubTypes CurrentClubType() const { return _currentClubType; }
    /// That of the catalogue; but in free practice and in `Empty`, the loaded club decides.
    SurfaceType CurrentSurfaceType() const;
    /// The court on which the match is played. Throws while no location is loaded.
    ::CourtAreas& CourtAreas() const;

    /// Builds the club's court into the active scene, in place of the one there was: at once, and without scenery.
    void BuildClubNow(ClubTypes club);
    /// For a game with a window: gives that club its scenery and its cameras.
    void ShowClub();
    /// Takes the club and the cameras of the location that has just been loaded.
    void FindClubObjects();

private:
    engine::Ref<ClubController> _club;
    ClubTypes _currentClubType = ClubTypes::None;
};
