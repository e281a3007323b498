#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "devtools/files/PanelMenu.h"
#include "engine/base/Bytes.h"
#include "engine/scene/Routine.h"

struct LeagueFixtures;
struct Record;
namespace Networking::Messages {
struct FileInfo;
struct GetUserDataResponse;
}  // namespace Networking::Messages

/// Asks for a file name, and hands it to whoever opened the menu.
class FileSaveMenu : public PanelMenu {
public:
    using SaveCallback = std::function<void(const std::string& name, bool isLocal)>;
    using Fixture = std::shared_ptr<LeagueFixtures>;
    using RecordCallback = std::function<void(std::shared_ptr<Record> record, const std::string& name)>;
    using LeagueCallback =
        std::function<void(std::shared_ptr<Record> record, const std::string& name, const Fixture& fixture)>;

    FileSaveMenu();

    /// The menu, which also exists for accounts that have only the log's panels.
    static FileSaveMenu& Get();

    /// These show the menu. Each callback runs once at most.
    void Init(const std::string& name, SaveCallback save, std::function<void()> exit);
    void Init(std::shared_ptr<Record> record, const std::string& name, LeagueCallback saveOnServer,
              RecordCallback saveHere, std::function<void()> exit, Fixture fixture);

    engine::overlay::Field Name{"Name"};
    engine::overlay::Toggle IsLocal{"On this machine", true}, HasLocalCopy{"Keep a copy here"};
    engine::overlay::Button Save{"Save"}, Cancel{"Cancel"};

private:
    void OnSave();
    void OnCancel();
    void Forget();

    SaveCallback _save;
    LeagueCallback _saveOnServer;
    RecordCallback _saveHere;
    std::function<void()> _exit;
    std::shared_ptr<Record> _record;
    Fixture _fixture;
};

/// Lets the developer choose a file of one kind from a folder of the game, or another player's knowledge for the agent.
class FileSelectorMenu : public PanelMenu {
public:
    using UserData = std::shared_ptr<const Networking::Messages::GetUserDataResponse>;

    struct Choice {
        std::string Path;  // or an address on the server
        bool IsLocal;
        UserData Player;  // none for a local file
        bool WithPlayerParameters;
    };
    using SelectCallback = std::function<void(const Choice& choice)>;

    FileSelectorMenu();

    /// `folder` lies below the save folder, and the extension has no dot. This does not show the menu yet.
    void Init(std::string folder, std::string extension, SelectCallback select);

    engine::overlay::Button Local{"Files on this machine"};
    engine::overlay::Field PlayerId{"Player's id"};
    engine::overlay::Button Search{"Their agent on the server"};
    engine::overlay::Toggle WithPlayerParameters{"Take their skills and looks too"};
    engine::overlay::Label Status;
    engine::overlay::List Files{"Files"};

private:
    void ShowLocalFiles();
    engine::Routine FindPlayer(std::string id);
    void OnChosen(int index);

    std::string _folder, _extension;
    SelectCallback _select;
    std::vector<std::string> _paths;
    UserData _player;
};

/// Lists the recordings that the server keeps of a player, or those on this machine.
class ParseFileSelectorWindow : public PanelMenu {
public:
    static constexpr int DefaultLimit = 300;
    enum class FilterField { UserId, Name, Local };

    ParseFileSelectorWindow();

    using PanelMenu::Show;
    static ParseFileSelectorWindow& Show();

    engine::overlay::Dropdown Filter{"Find by", {"Player's id", "Player's name", "This machine"}};
    engine::overlay::Field Input{"Player"}, Limit{"At most", "300"};
    engine::overlay::Button Search{"List"}, TestDownload{"Try a download"};
    engine::overlay::Label Status;
    engine::overlay::List Files{"Files"};

protected:
    void OnShown() override;
    void OnHidden() override;
    void Refresh() override;

private:
    FilterField ChosenFilter() const { return static_cast<FilterField>(Filter.Value()); }
    void DisplayFiles();
    engine::Routine ListFromServer();
    void OnChosen(int index);

    std::vector<std::string> _paths;  // or addresses on the server
    engine::Handle _listing;
};

/// Downloads one recording, and offers to watch it or to compare a replay with it. While it loads, only its progress is
/// shown.
class FileLoadMenu : public PanelMenu {
public:
    using Fixture = std::shared_ptr<LeagueFixtures>;

    FileLoadMenu();

    /// These show the menu; a download that is running goes on. With a fixture the developer must press the button to
    /// start.
    void Init(Fixture fixture, std::string link);
    void Init(const std::string& path);
    /// Pretends to download something, to try this menu.
    void TestInit();

    engine::overlay::Label Title, Progress;
    engine::overlay::Button Download{"Download"};
    engine::overlay::Button SituationReplay{"Watch as a situation"}, ActionReplay{"Watch"}, Compare{"Compare with it"};

protected:
    void OnHidden() override { _isLoading = false; }
    void Refresh() override;

private:
    bool Begin(Fixture fixture);
    engine::Routine Load();
    engine::Routine PretendToLoad();
    void ShowPopup(bool isPopup);
    std::shared_ptr<Record> Decode(const std::string& name);

    Fixture _fixture;
    std::string _link;
    std::optional<engine::Bytes> _data;
    bool _isLoading = false, _isTest = false;
};
