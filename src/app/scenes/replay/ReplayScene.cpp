#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/replay/ReplayPanel.h"
#include "engine/formats/Binary.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/RecordErrorController.h"
#include "recording/replay/ReplayStart.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/match/MatchScreen.h"

namespace {

/// Plays one recording again and again.
class EndlessReplay : public engine::Component {
public:
    std::shared_ptr<Record> Recording;

    void Play() {
        ReplayStart::Prepare(*Recording, {});
        Screens::MatchScreen::Show(Grid::SEC->CurrentMatch);
        ReplayStart::Play(Recording, {});
    }

private:
    void OnFrame() override {
        if (!Grid::JDG->IsMatchPlaying()) Play();
    }

    ReplayPanel _panel;
};

std::shared_ptr<Record> LoadRecording(const std::string& path) {
    if (!engine::Files::Exists(path)) throw UsageError("--file takes the path of a recording.");

    auto record = std::make_shared<Record>("replay scene");
    try {
        record->DecompressAndLoadFromBytes(engine::Files::Read(path));
    } catch (const engine::BadData& failure) {
        throw UsageError(std::string("Cannot decode recording: ") + failure.what() + ".");
    }
    return record;
}

void OpenReplay(const CommandLine& commandLine) {
    Exhibition::Prepare();
    const std::shared_ptr<Record> record = LoadRecording(commandLine.Text("--file"));

    Grid::ENV->BuildClubNow(ReplayStart::ClubFor(*record));
    Grid::ENV->ShowClub();
    Grid::ENV->CameraController->SetCamera(CameraTypes::DefaultCourtUpCamera, CameraUsingType::None);
    Grid::GMR->RecordErrorController().IsDisplayMarkers = commandLine.Has("--markers");
    UIManager::LoadSceneNow();

    auto& replay = engine::Scenes::Active().Create("Replay").Add<EndlessReplay>();
    replay.Recording = record;
    replay.Play();
    if (commandLine.Has("--plain")) UIManager::ClosePUI(/*closeScreen*/ true);
}

const DeveloperScene replayScene{"replay",
                                 "plays a recording of either format (--file PATH; --markers: the recorded places of a "
                                 "Full one; --plain: the game alone)",
                                 OpenReplay};

}  // namespace
