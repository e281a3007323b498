#pragma once

#include <functional>
#include <memory>

#include "engine/Event.h"
#include "engine/Statics.h"

namespace Data {
struct GameData;
}
class BallMotion;
class CharactersManager;
class EnviromentController;
class ActionReplayExecutionController;
class FixedUpdateCoroutinesHandler;
class GameRecorder;
class IBugReportService;
class Judge;
class RandomGenerator;
class StreamingTextAssetsStorage;
class SessionController;
class SoundController;

/// The registry through which the game's classes reach each other. It owns none of the controllers: they belong to
/// the scene "Start", which stays for the whole run. Main thread only.
class Grid {
public:
    static inline SessionController* SEC = nullptr;
    static inline Judge* JDG = nullptr;
    static inline CharactersManager* CHM = nullptr;
    static inline BallMotion* BM = nullptr;
    static inline GameRecorder* GMR = nullptr;
    static inline EnviromentController* ENV = nullptr;
    static inline SoundController* SND = nullptr;
    static inline ::FixedUpdateCoroutinesHandler* FixedUpdateCoroutinesHandler = nullptr;
    static inline ::StreamingTextAssetsStorage* StreamingTextAssetsStorage = nullptr;
    static inline ::ActionReplayExecutionController* ActionReplayExecutionController = nullptr;

    /// The chance that decides a match. A match or a replay installs one of its own seed.
    static inline std::shared_ptr<RandomGenerator> GameplayRandomGenerator;
    static inline std::shared_ptr<IBugReportService> BugReporter;

    /// Raised once, at the end of Init.
    static inline engine::Event<> GridInitialize_E;

    /// The catalogue; the same as that of GameDataStorage.
    static ::Data::GameData& Data();

    static bool IsInitialized() { return _isInitialized; }

    /// For a component whose set-up needs the registry: runs it now, or else at the end of Init.
    static engine::Connection WhenInitialized(std::function<void()> setUp);

    /// Enough for a developer scene that runs without the session. What is not there becomes none.
    static void FindMainControllersInScene();

    /// Fills the registry once the scene "Start" has loaded.
    static void Init();

    /// Brings the controllers back to how they were before the login. The entries keep their objects.
    static void Reset();

private:
    static void Clear();

    static inline bool _isInitialized = false;
    static const engine::StaticReset _reset;
};
