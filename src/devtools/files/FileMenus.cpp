#include "devtools/files/FileMenus.h"

#include <algorithm>
#include <filesystem>

#include "backend/account/BackendManager.h"
#include "backend/parse/ParseClient.h"
#include "backend/recordings/RecordingLookups.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SaveUtils.h"
#include "core/session/SessionController.h"
#include "core/session/match/Replays.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/net/Http.h"
#include "match/referee/MatchInfo.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/framework/views/UIController.h"

using engine::Format;

namespace {

std::string FileNameOf(const std::string& path) {
    return std::filesystem::path(path).filename();
}

std::vector<std::string> FileNamesOf(const std::vector<std::string>& paths) {
    std::vector<std::string> names;
    for (const std::string& path : paths) names.push_back(FileNameOf(path));
    return names;
}

template <class T> T& MenuOf(UIMenuTypes type) {
    auto* menu = dynamic_cast<T*>(Grid::UI->GetMenu(type));
    AutobugAssertation::IsNotNull(menu, "The developers' menu is missing");
    return *menu;
}

}  // namespace

// Saving

FileSaveMenu::FileSaveMenu()
    : PanelMenu(UIMenuTypes::FileSave, "", "Save a file", {&Name, &IsLocal, &HasLocalCopy, &Save, &Cancel}) {
    WhenClicked(Save, [this] { OnSave(); });
    WhenClicked(Cancel, [this] { OnCancel(); });
}

FileSaveMenu& FileSaveMenu::Get() {
    if (auto* menu = dynamic_cast<FileSaveMenu*>(Grid::UI->GetMenu(UIMenuTypes::FileSave))) return *menu;
    return PanelMenu::Create<FileSaveMenu>();
}

void FileSaveMenu::Init(const std::string& name, SaveCallback save, std::function<void()> exit) {
    Forget();
    Name.Set(name);
    _save = std::move(save);
    _exit = std::move(exit);
    HasLocalCopy.IsInteractable = false;
    Show(true);
}

void FileSaveMenu::Init(std::shared_ptr<Record> record, const std::string& name, LeagueCallback saveOnServer,
                        RecordCallback saveHere, std::function<void()> exit, Fixture fixture) {
    Forget();
    Name.Set(name);
    _record = std::move(record);
    _saveOnServer = std::move(saveOnServer);
    _saveHere = std::move(saveHere);
    _exit = std::move(exit);
    _fixture = std::move(fixture);
    HasLocalCopy.IsInteractable = true;
    Show(true);
}

void FileSaveMenu::OnSave() {
    BackendLog::Send(LogEvent::ui, "FileSaveMenu", "Save");
    const std::string name = Name.Value();
    if (_save) _save(name, IsLocal.Value());
    if (_saveHere && HasLocalCopy.Value()) _saveHere(_record, name);
    if (_saveOnServer) _saveOnServer(_record, name, _fixture);
    Forget();
    Show(false);
}

void FileSaveMenu::OnCancel() {
    BackendLog::Send(LogEvent::ui, "FileSaveMenu", "Cansel");
    if (_exit) _exit();
    Forget();
    Show(false);
}

void FileSaveMenu::Forget() {
    _save = nullptr;
    _saveOnServer = nullptr;
    _saveHere = nullptr;
    _exit = nullptr;
    _record = nullptr;
    _fixture = nullptr;
}

// Choosing a file

FileSelectorMenu::FileSelectorMenu()
    : PanelMenu(UIMenuTypes::FileSelector, "", "Choose a file",
                {&Local, &PlayerId, &Search, &WithPlayerParameters, &Status, &Files}) {
    WhenClicked(Local, [this] { ShowLocalFiles(); });
    WhenClicked(Search, [this] { Start(FindPlayer(PlayerId.Value())); });
    WhileAlive += Files.Clicked_E.Connect(this, &FileSelectorMenu::OnChosen);
}

void FileSelectorMenu::Init(std::string folder, std::string extension, SelectCallback select) {
    _folder = std::move(folder);
    _extension = std::move(extension);
    _select = std::move(select);
    _player = nullptr;
    _paths.clear();
    Files.Fill({});
    Status.Text.clear();
}

void FileSelectorMenu::ShowLocalFiles() {
    _player = nullptr;
    _paths = SaveUtils::GetFileNames(_folder, _extension);
    Files.Fill(FileNamesOf(_paths));
    Status.Text = _paths.empty() ? "No files" : "";
}

engine::Routine FileSelectorMenu::FindPlayer(std::string id) {
    _player = nullptr;
    _paths.clear();
    Files.Fill({});
    Status.Text = "Load from parse clicked";
    const auto request = Grid::LGU->GetUserDataAsync(id, /*useCache*/ false, Networking::RequestStrategy::Silent);
    co_await request;

    if (!request->HasSucceeded() || request->Result()->PrimaryACUrl.empty()) {
        Status.Text = "File not found / List of files";
        co_return;
    }
    _player = std::make_shared<Networking::Messages::GetUserDataResponse>(*request->Result());
    _paths = {_player->PrimaryACUrl};
    Files.Fill(FileNamesOf(_paths));
    Status.Text.clear();
}

/// Hands over the chosen file. After a file from the server the menu closes; after a local one it stays open for
/// another.
void FileSelectorMenu::OnChosen(int index) {
    if (!_select) return;

    const UserData player = _player;
    _select({_paths.at(index), !player, player, player && WithPlayerParameters.Value()});
    if (player) Show(false);
}

// Recordings

ParseFileSelectorWindow::ParseFileSelectorWindow()
    : PanelMenu(UIMenuTypes::ParseFileSelector, "Replay", "Recordings",
                {&Filter, &Input, &Limit, &Search, &TestDownload, &Status, &Files}) {
    WhenClicked(Search, [this] { DisplayFiles(); });
    WhenClicked(TestDownload, [] { MenuOf<FileLoadMenu>(UIMenuTypes::FileDownloader).TestInit(); });
    WhileAlive += Files.Clicked_E.Connect(this, &ParseFileSelectorWindow::OnChosen);
}

ParseFileSelectorWindow& ParseFileSelectorWindow::Show() {
    Grid::UI->ShowMenu(UIMenuTypes::ParseFileSelector, true);
    return MenuOf<ParseFileSelectorWindow>(UIMenuTypes::ParseFileSelector);
}

void ParseFileSelectorWindow::OnShown() {
    Status.Text.clear();
    Files.Fill({});
    if (ChosenFilter() == FilterField::Local || !Input.Value().empty()) DisplayFiles();
}

void ParseFileSelectorWindow::OnHidden() {
    _listing.Stop();
}

void ParseFileSelectorWindow::Refresh() {
    Input.IsInteractable = Limit.IsInteractable = ChosenFilter() != FilterField::Local;
}

void ParseFileSelectorWindow::DisplayFiles() {
    _listing.Stop();
    Status.Text.clear();
    Files.Fill({});
    if (ChosenFilter() == FilterField::Local) {
        _paths = SaveUtils::GetFileNames("/Records/", ".tgr");
        Files.Fill(FileNamesOf(_paths));
    } else if (!Input.Value().empty()) {
        _listing = Start(ListFromServer());
    }
}

engine::Routine ParseFileSelectorWindow::ListFromServer() {
    using namespace Networking::Tasks;

    Status.Text = "Updating";
    const int limit = engine::ParseNumber<int>(Limit.Value()).value_or(DefaultLimit);
    std::shared_ptr<GetGameFiles> request;
    if (ChosenFilter() == FilterField::Name) {
        request = Networking::StartTask<GetGameFilesByName>(Input.Value(), limit);
    } else {
        request = Networking::StartTask<GetGameFilesByUserId>(Input.Value(), limit);
    }
    co_await request;

    if (!request->HasSucceeded()) {
        Status.Text = request->ErrorMessage();
        co_return;
    }
    auto files = request->Result();
    std::ranges::stable_sort(files, std::less<>());
    _paths.clear();
    std::vector<std::string> rows;
    for (const auto& file : files) {
        _paths.push_back(file.Url);
        rows.push_back(Format("{0:yyyy-MM-dd HH:mm} {1}", file.Date(), file.FileName));
    }
    Files.Fill(std::move(rows));
    Status.Text = files.empty() ? "No files" : "";
}

void ParseFileSelectorWindow::OnChosen(int index) {
    const std::string path = _paths.at(index);
    const bool isLocal = !Networking::ParseClient::IsWebAddress(path);  // the filter may have been changed since
    Log::Write(isLocal ? "Load file at path " + path : path);
    auto& menu = MenuOf<FileLoadMenu>(UIMenuTypes::FileDownloader);
    isLocal ? menu.Init(path) : menu.Init(/*fixture*/ nullptr, path);
    PanelMenu::Show(false);
}

// Watching one

FileLoadMenu::FileLoadMenu()
    : PanelMenu(UIMenuTypes::FileDownloader, "", "Recording",
                {&Title, &Progress, &Download, &SituationReplay, &ActionReplay, &Compare}) {
    WhenClicked(Download, [this] { Start(_isTest ? PretendToLoad() : Load()); });
    WhenClicked(SituationReplay, [this] {
        const std::shared_ptr<Record> record = Decode("situation replay");
        if (!record) return;
        Show(false);
        Grid::SEC->CurrentMatch = std::make_shared<MatchInfo>(MatchInfo{.Type = MatchTypes::Replay});
        Grid::SEC->Replays().ReplayMatch(
            record, LeagueFixtures::Between("", "", record->MatchType),
            {.DisplayActionGizmos = true, .LinkToRecording = "Undefiend", .IsDevTriggered = true});
        Log::WriteFormat("PlayedClub: {0}", record->PlayedClubParams.ClubType);
    });
    WhenClicked(ActionReplay, [this] {
        const std::shared_ptr<Record> record = Decode("Action Replay");
        if (!record) return;
        Show(false);
        Grid::SEC->Replays().WatchReplay(record, /*fixture*/ nullptr, /*isMatchReview*/ false);
    });
    WhenClicked(Compare, [this] {
        if (const std::shared_ptr<Record> record = Decode("compare")) {
            Grid::GMR->ComparingRecord = record;
            Show(false);
        }
    });
}

bool FileLoadMenu::Begin(Fixture fixture) {
    Show(true);
    if (_isLoading) return false;

    _fixture = std::move(fixture);
    _data.reset();
    _isTest = false;
    Progress.Text.clear();
    ShowPopup(false);
    return true;
}

void FileLoadMenu::ShowPopup(bool isPopup) {
    _isLoading = isPopup;
    Controls = {&Title, &Progress};
    if (!isPopup) Controls.insert(Controls.end(), {&Download, &SituationReplay, &ActionReplay, &Compare});
}

void FileLoadMenu::Init(Fixture fixture, std::string link) {
    if (!Begin(std::move(fixture))) return;

    _link = std::move(link);
    if (!_fixture) Start(Load());
}

void FileLoadMenu::Init(const std::string& path) {
    if (!Begin(/*fixture*/ nullptr)) return;

    _link.clear();
    _data = engine::Files::Read(path);
    Progress.Text = "100 %";
}

void FileLoadMenu::TestInit() {
    if (!Begin(std::make_shared<LeagueFixtures>())) return;

    _link.clear();
    _isTest = true;
}

void FileLoadMenu::Refresh() {
    const auto nameOf = [](const std::string& id) {
        const std::shared_ptr<LeaguePlayer> player = Grid::LGU->GetLeguePlayer(id);
        return player ? player->PlayerData->Name : std::string();
    };
    Title.Text = "Player 1 vs Player 2";
    if (_fixture) {
        const std::string first = nameOf(_fixture->playerID_0), second = nameOf(_fixture->playerID_1);
        Title.Text = first.empty() || second.empty() ? "player vs opponent" : first + " vs " + second;
    }
    Download.IsInteractable = !_isLoading && (_isTest || !_link.empty());
    SituationReplay.IsInteractable = ActionReplay.IsInteractable = Compare.IsInteractable = _data.has_value();
}

engine::Routine FileLoadMenu::Load() {
    const std::string url = BackendManager::ProxyRecordingUrl(_link);
    Log::Write("DownloadFile");
    if (!Networking::ParseClient::IsWebAddress(url)) {
        Progress.Text = "Not a web address";
        co_return;
    }

    ShowPopup(true);
    const engine::HttpRequest request = engine::Http::Get(url);
    while (!request.Done()) {
        Progress.Text = Format("{0}%", static_cast<int>(request.DownloadProgress() * 100));
        co_await engine::NextFrame();
    }
    ShowPopup(false);

    const engine::HttpAnswer& answer = request.Answer();
    Progress.Text = answer.Error.empty() ? "Done" : answer.Error;
    if (!answer.Error.empty()) co_return;

    _data = answer.Body;
    Log::WriteFormat("replay data: {0}kb", _data->size() / 1024);
}

engine::Routine FileLoadMenu::PretendToLoad() {
    constexpr double SecondsForAStep = 0.15;

    ShowPopup(true);
    for (int percent = 0; percent <= 100; percent += 2) {
        Progress.Text = Format("{0}%", percent);
        co_await engine::Seconds{SecondsForAStep};
    }
    ShowPopup(false);
    _data = engine::Bytes(10);
    Progress.Text = "Done";
}

/// Returns none for a recording that cannot be read; the menu shows the reason.
std::shared_ptr<Record> FileLoadMenu::Decode(const std::string& name) {
    if (!_data) return nullptr;

    try {
        const auto record = std::make_shared<Record>(name);
        record->DecompressAndLoadFromBytes(*_data);
        return record;
    } catch (const std::exception& failure) {
        Progress.Text = failure.what();
        return nullptr;
    }
}
