#pragma once

#include <string>

#include "backend/tasks/INetworkTask.h"
#include "core/types/MatchTypes.h"
#include "core/types/SurfaceType.h"
#include "data/catalogue/ClubTypes.h"
#include "engine/scene/Component.h"

class CameraController;
class ClubBuilding;
class ClubController;
class Court;
class CourtAreas;
class LeagueBoard;
namespace Data {
struct LocationInfo;
}

/// Loads locations, knows what is in the loaded one, and switches between the club behind the menus and the court of a
/// match. There is one: Grid::ENV. Every location is a scene that replaces the last, with all characters in it.
class EnviromentController : public engine::Component {
public:
    struct ClubSwitchEventArgs {
        ClubTypes NextClubType;
    };

    struct ClubLoadingEventArgs {
        ClubTypes Club;  // the player's own, whichever location is loaded
        bool IsFirstTime;
    };
    using ClubLoadedEventArgs = ClubLoadingEventArgs;

    /// A load by club type has been asked for; the old location still stands.
    static inline engine::Event<const ClubSwitchEventArgs&> ClubSwitch_E;
    /// Raised before and after every load of a location. Between them comes SessionController::ClubLoadedEvent.
    static inline engine::Event<const ClubLoadingEventArgs&> ClubLoading, ClubLoaded;

    static inline engine::Event<> SwitchToClub_E, SwitchToCourt_E;
    /// Raised at the end of ReturnToMyClub, when the picture is back.
    static inline engine::Event<> ReturnToMyClub_E;

    /// None while no location is shown.
    engine::Ref<::CameraController> CameraController;

    /// None while no location is loaded.
    ClubController* Club() const { return _club.Get(); }
    /// The location that is loaded or being loaded.
    ClubTypes CurrentClubType() const { return _currentClubType; }
    bool IsMyLocationType() const;
    /// The ground on which the match is played: the catalogue's for the club, but in free practice and in `Empty` the
    /// one of the loaded court.
    SurfaceType CurrentSurfaceType() const;
    /// The court on which the match is played. Throws while no location is loaded.
    ::CourtAreas& CourtAreas() const;

    // What the loaded location has. Each may be none.
    static ::Court* Court();
    static ::ClubBuilding* ClubBuilding();
    static ::LeagueBoard* LeagueBoard();

    // These three put up the loading screen, load, and show the main screen; the caller hides the loading screen. While
    // another load runs they report that and load nothing.
    Networking::NetworkTaskPtr<> LoadPlayerHomeLocation();
    Networking::NetworkTaskPtr<> LoadClubScene(ClubTypes club);
    Networking::NetworkTaskPtr<> LoadClubScene(std::string_view sceneName);

    /// For a match or a replay: loads a location without any screen. The load goes on even if the routine that waits
    /// for it is stopped.
    engine::Routine LoadClubSceneCoroutine(Data::LocationInfo location);
    bool IsLoadLevelInProgress() const { return _load.IsRunning(); }

    /// Fades to black, and comes back on the main screen of the player's own club.
    void ReturnToMyClub() { Start(ReturnToMyClubRoutine()); }

    void InitClubView();
    void InitCourtView(MatchTypes matchType);
    void SwitchToClubView();
    /// Takes the club and the cameras of the location that has just been loaded.
    void FindClubObjects();

    /// Stops what is running, for a game that is unloaded.
    void ResetState() { engine::Runner::StopAll(*this); }

    /// Builds the club's court into the active scene, in place of the one there was: at once, and without scenery.
    void BuildClubNow(ClubTypes club);
    /// For a game with a window: gives that club its scenery and its cameras.
    void ShowClub();

private:
    class LoadLocationScene;

    Networking::NetworkTaskPtr<> LoadBehindLoadingScreen(const Data::LocationInfo& location);
    /// The handle is empty when another load is in progress.
    engine::Handle StartLoad(const Data::LocationInfo& location);
    static engine::Routine LoadLevelAsync(Data::LocationInfo location);
    engine::Routine ReturnToMyClubRoutine();

    engine::Ref<ClubController> _club;
    ClubTypes _currentClubType = ClubTypes::None;
    engine::Handle _load;
};
