#pragma once

#include "engine/base/Fields.h"
#include "engine/scene/SceneObject.h"

// The developers' interface shows its parts by kind, not by name: one view at a time, and menus over it.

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

/// A part of the UIController's canvas, hidden at the start. Both Show and Hide take whether it is to be visible.
class UIElement : public engine::Component {
public:
    virtual void Show(bool state) { Object().SetActive(state); }
    /// Does the same, but without what a subclass adds to Show.
    virtual void Hide(bool state) { Object().SetActive(state); }
};

class View : public UIElement {
public:
    UIViewTypes ViewType = UIViewTypes::Club;

    template <class V> static void Fields(V& v) { v("view-type", &View::ViewType); }
};

/// A menu of the developers' interface. Open menus are counted: the developer's menu pauses the game, which goes on
/// when the last one is hidden.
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

/// Lets the control beside it show a view: click="OpenView".
class ViewUICaller : public engine::Component {
public:
    UIViewTypes ViewType = UIViewTypes::Club;
    /// When true, a call makes it the current view; otherwise a call only shows or hides it.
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
