#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/SceneObject.h"

// The developers' interface is switched by kind instead of by name: one view at a time, and menus over it.

enum class UIViewTypes {
    Club,
    Court,
    LeagueTable,
    Coach,
    ClubBuilding,
    Player,
    Welcome,
    CreateClub,
    Replay,
    PreMatch,
    Multiplayer
};
ENUM_NAMES(UIViewTypes, Club, Court, LeagueTable, Coach, ClubBuilding, Player, Welcome, CreateClub, Replay, PreMatch,
           Multiplayer)

// clang-format off
enum class UIMenuTypes {
    FileSelector, FileSave, Developer, Parse, Record, FileDownloader, Error, ParseFileSelector, AcParseFileSave,
    RecordParseFileSave, MatchInfo, ReturnClubWindow
};
// clang-format on
ENUM_NAMES(UIMenuTypes, FileSelector, FileSave, Developer, Parse, Record, FileDownloader, Error, ParseFileSelector,
           AcParseFileSave, RecordParseFileSave, MatchInfo, ReturnClubWindow)

/// A part of the UIController's canvas, hidden at the start. Both calls take whether it is to be seen.
class UIElement : public engine::Component {
public:
    virtual void Show(bool state) { Object().SetActive(state); }
    /// Without what a subclass does when it is shown.
    virtual void Hide(bool state) { Object().SetActive(state); }
};

class View : public UIElement {
public:
    UIViewTypes ViewType = UIViewTypes::Club;

    template <class V> static void Fields(V& v) { v("view-type", &View::ViewType); }
};

/// Menus are counted: the developer's pauses the game, and hiding the last one lets it go on.
class Menu : public UIElement {
public:
    UIMenuTypes MenuType = UIMenuTypes::FileSelector;

    void Show(bool state) override;

    template <class V> static void Fields(V& v) { v("menu-type", &Menu::MenuType); }
};

/// Lets the control beside it show a menu: click="OpenMenu", or change="CallMenu" on a toggle.
class MenuCaller : public engine::Component {
public:
    UIMenuTypes MenuType = UIMenuTypes::FileSelector;

    void CallMenu(bool state);

    template <class V> static void Fields(V& v) {
        v("menu-type", &MenuCaller::MenuType);
        v("CallMenu", &MenuCaller::CallMenu);
        v("OpenMenu", &MenuCaller::OpenMenu);
        v("CloseMenu", &MenuCaller::CloseMenu);
    }

private:
    void OpenMenu() { CallMenu(true); }
    void CloseMenu() { CallMenu(false); }
};

/// The same for a view.
class ViewUICaller : public engine::Component {
public:
    UIViewTypes ViewType = UIViewTypes::Club;
    /// Makes it the current view, whatever state the call asks for.
    bool isShow = false;

    void CallMenu(bool state);

    template <class V> static void Fields(V& v) {
        v("view-type", &ViewUICaller::ViewType);
        v("is-show", &ViewUICaller::isShow);
        v("CallMenu", &ViewUICaller::CallMenu);
        v("OpenView", &ViewUICaller::OpenView);
    }

private:
    void OpenView() { CallMenu(true); }
};
