#pragma once

#include <functional>
#include <memory>

#include "core/runtime/IBugReportService.h"
#include "engine/base/Event.h"
#include "engine/base/Statics.h"
#include "engine/scene/Routine.h"

namespace Data {
struct GameData;
}
namespace Facebook {
class IFacebookService;
}
namespace Networking {
class IBackend;
}
namespace Player {
class ClanController;
}
namespace UI::Badges {
class BadgeController;
}
class ACLSManager;
class ACManager;
class ActionReplayExecutionController;
class Backend;
class BallMotion;
class CharactersManager;
class DynamicGameLog;
class EnviromentController;
class FixedUpdateCoroutinesHandler;
class GameRecorder;
class GraphicsController;
class IAdsService;
class ISocialService;
class Judge;
class LeagueController;
class PlayerController;
class RandomGenerator;
class RefManager;
class SessionController;
class SoundController;
class StreamingTextAssetsStorage;
class UIController;
class UIControls;

/// The registry through which the game's classes reach each other. It owns none of the controllers: most belong to
/// the scene "Start", and all stay for the whole run. Main thread only.
class Grid {
public:
    static inline SessionController* SEC = nullptr;
    static inline PlayerController* PLC = nullptr;
    static inline LeagueController* LGU = nullptr;
    static inline Judge* JDG = nullptr;
    static inline CharactersManager* CHM = nullptr;
    static inline BallMotion* BM = nullptr;
    static inline GameRecorder* GMR = nullptr;
    static inline EnviromentController* ENV = nullptr;
    static inline SoundController* SND = nullptr;
    static inline UIController* UI = nullptr;
    static inline ::UIControls* UIControls = nullptr;
    static inline ::GraphicsController* GraphicsController = nullptr;
    static inline ACLSManager* ACLS = nullptr;
    static inline RefManager* RefLog = nullptr;
    static inline DynamicGameLog* DynamicLog = nullptr;
    static inline ::FixedUpdateCoroutinesHandler* FixedUpdateCoroutinesHandler = nullptr;
    static inline ::StreamingTextAssetsStorage* StreamingTextAssetsStorage = nullptr;
    static inline ::ActionReplayExecutionController* ActionReplayExecutionController = nullptr;

    /// One object under two names: every request to the server goes through the second.
    static inline ::Backend* BE = nullptr;
    static inline Networking::IBackend* Backend = nullptr;

    /// The chance that decides a match. A match or a replay installs one of its own seed.
    static inline std::shared_ptr<RandomGenerator> GameplayRandomGenerator;
    static inline std::shared_ptr<IBugReportService>& BugReporter = IBugReportService::Current;
    static inline std::shared_ptr<::UI::Badges::BadgeController> BadgeController;

    /// Raised once, at the end of Init.
    static inline engine::Event<> GridInitialize_E;

    /// The catalogue; the same as that of GameDataStorage.
    static ::Data::GameData& Data();

    // Each of these is made when it is first asked for.
    static Player::ClanController& CC();
    static ACManager& ACM();
    static ::Facebook::IFacebookService& Facebook();
    static ISocialService& Social();
    static IAdsService& Ads();

    static bool IsInitialized() { return _isInitialized; }

    /// For a component whose set-up needs the registry: runs it now, or else at the end of Init.
    static engine::Connection WhenInitialized(std::function<void()> setUp);

    /// Enough for a developer scene that runs without the session. What is not there becomes none.
    static void FindMainControllersInScene();

    /// Fills the registry once the scene "Start" has loaded.
    static void Init();

    /// After Init: loads the scene "PUI", which holds the windows.
    static engine::Routine InitPUI();

    /// Brings the controllers back to how they were before the login. The entries keep their objects.
    static void Reset();

private:
    static void Clear();

    static inline bool _isInitialized = false;
    static const engine::StaticReset _reset;
};
