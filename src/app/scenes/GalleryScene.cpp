#include <algorithm>
#include <array>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "engine/Engine.h"
#include "engine/Format.h"
#include "engine/Resources.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/UiSoundPlayer.h"
#include "engine/ui/controls/Bar.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Picker.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"

namespace {

using namespace engine;

constexpr int RowCount = 200;
constexpr float NotificationSeconds = 4;

constexpr std::array FirstNames{"Bruno", "Zola", "Vera", "Finn", "Maya", "Daniel",
                                "Ruth",  "Piet", "Ines", "Alan", "Noor"};
constexpr std::array LastNames{"Moreno", "Adeyemi", "Lindqvist", "Halloran", "Castell",
                               "Okafor", "Aldana",  "Vermaas",   "Whitby"};

constexpr struct {
    const char* Name;
    std::uint32_t Paint;
} Rackets[] = {{"Breeze", 0x2563B8},   {"Harbour", 0x1F9A90},  {"Comet", 0xD8304A},
               {"Meridian", 0x7437A8}, {"Solstice", 0xC98A12}, {"Juniper", 0x2E7D3C},
               {"Ember", 0xE2621B},    {"Onyx", 0x2A3040},     {"Blossom", 0xD6559A}};

template <class T> T& PartOf(const SceneObject& object, std::string_view name) {
    return *object.FindBelow(name)->Get<T>();
}

class GalleryRow : public Toggle {
public:
    void Fill(int place) {
        _place->Set(ToText(place));
        _name->Set(Format("{0} {1}", FirstNames[place % FirstNames.size()], LastNames[place % LastNames.size()]));
        _record->Set(Format("{0} : {1}", (RowCount - place) / 8, place / 8));
        if (place % 2 == 1) Object().Get<Graphic>()->SetColor(*StyleSheet::Current().FindColors("row-odd"));
        _points->Set(ToText(3 * (RowCount - place)));
    }

    const std::string& PlayerName() const { return _name->Get(); }

    template <class V> static void Fields(V& v) {
        Toggle::Fields(v);
        v("_place", &GalleryRow::_place);
        v("_name", &GalleryRow::_name);
        v("_record", &GalleryRow::_record);
        v("_points", &GalleryRow::_points);
    }

private:
    Ref<Text> _place, _name, _record, _points;
};

class GalleryDialog : public Component, public CancelHandler {
public:
    void OnCancel() override {
        EventSystem::Current().Select(_selectedBefore.Get());
        Destroy(Object());
    }

    template <class V> static void Fields(V& v) {
        v("_safeButton", &GalleryDialog::_safeButton);
        v("OnCancel", &GalleryDialog::OnCancel);
    }

private:
    void OnStart() override {
        _selectedBefore = EventSystem::Current().Selected();
        _safeButton->Select();
    }

    void OnFrame() override {
        if (!EventSystem::Current().Selected()) _safeButton->Select();
    }

    Ref<Button> _safeButton;
    Ref<SceneObject> _selectedBefore;
};

/// A button for every kind of sound. Music and ambience play on beside the others.
class GallerySounds : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_kinds", &GallerySounds::_kinds);
        v("_kind", &GallerySounds::_kind);
        v("_playing", &GallerySounds::_playing);
        v("OnSideChanged", &GallerySounds::OnSideChanged);
        v("OnStopClicked", &GallerySounds::OnStopClicked);
    }

private:
    void OnCreate() override {
        _music = &Scenes::Active().Create("Music").Add<SoundSource>();
        _effects = &Scenes::Active().Create("Effects").Add<SoundSource>();
        _effects->SpatialBlend = 1;
        for (const Clip& clip : SoundClip::All()) {
            if (!_kinds->FindBelow(clip->Kind)) AddButton(clip->Kind);
        }
    }

    void OnFrame() override {
        const SoundSource& source = _effects->IsPlaying() ? *_effects : *_music;
        _playing->Set(source.IsPlaying() ? Format("{0}, {1:0.0} s", source.Clip()->Name, source.Position()) : "");
    }

    void AddButton(const std::string& kind) {
        Button& button = _kind.Instantiate<Button>(_kinds.Get());
        button.Object().Name = kind;
        PartOf<Text>(button.Object(), "Name").Set(kind);
        WhileAlive += button.Clicked_E.Connect([this, kind] { Play(SoundClip::AnyOf(SoundClip::OfKind(kind))); });
    }

    void Play(const Clip& clip) {
        SoundSource& source = clip->IsLoop() || clip->Name.starts_with("music/") ? *_music : *_effects;
        source.SetClip(clip);
        source.Play();
    }

    void OnSideChanged(float metres) { _effects->Transform().SetPosition({metres, 0, 0}); }

    void OnStopClicked() {
        _music->Stop();
        _effects->Stop();
    }

    Ref<SceneObject> _kinds;
    Template _kind;
    Ref<Text> _playing;
    Ref<SoundSource> _music, _effects;
};

class Gallery : public Component {
public:
    void ShowPage(const std::string& name) {
        const auto tab =
            std::ranges::find(_tabs, name, [](const Ref<Toggle>& toggle) { return toggle->Object().Name; });
        if (tab == _tabs.end()) throw UsageError("The gallery has no page " + name + ".");
        (*tab)->Set(true);
    }

    void OpenDialog() { _openDialog = &_dialog.Instantiate(&Object()); }
    void OpenDropdown() { _quality->Open(); }

    template <class V> static void Fields(V& v) {
        v("_tabs", &Gallery::_tabs);
        v("_pages", &Gallery::_pages);
        v("_brightness", &Gallery::_brightness);
        v("_greeting", &Gallery::_greeting);
        v("_chosenName", &Gallery::_chosenName);
        v("_pickedName", &Gallery::_pickedName);
        v("_bar", &Gallery::_bar);
        v("_quality", &Gallery::_quality);
        v("_picker", &Gallery::_picker);
        v("_rows", &Gallery::_rows);
        v("_rackets", &Gallery::_rackets);
        v("_icons", &Gallery::_icons);
        v("_row", &Gallery::_row);
        v("_racket", &Gallery::_racket);
        v("_icon", &Gallery::_icon);
        v("_dialog", &Gallery::_dialog);
        v("_notification", &Gallery::_notification);
        v("OnTabChanged", &Gallery::ShowOpenPage);
        v("OnBrightnessChanged", &Gallery::OnBrightnessChanged);
        v("OnNameChanged", &Gallery::OnNameChanged);
        v("OnRacketPicked", &Gallery::OnRacketPicked);
        v("OnDialogClicked", &Gallery::OpenDialog);
        v("OnNotifyClicked", &Gallery::OnNotifyClicked);
        v("OnQuitClicked", &Gallery::OnQuitClicked);
    }

private:
    void OnCreate() override {
        ShowOpenPage();
        FillList();
        FillPicker();
        FillIcons();
    }

    void OnStart() override { _picker->ScrollTo(*_rackets->Child(2), /*atOnce*/ true); }

    void OnFrame() override {
        if (_openDialog) return;

        const Gamepad& gamepad = Input::ActiveGamepad();
        const bool isController = gamepad.Class == DeviceClass::Controller;
        const int step = gamepad[PadButton::RightBumper].WasPressed() - gamepad[PadButton::LeftBumper].WasPressed();
        const std::size_t open = std::ranges::find(_tabs, true, &Toggle::IsOn) - _tabs.begin();
        if (isController && step != 0) _tabs[(open + _tabs.size() + step) % _tabs.size()]->Set(true);

        // The stick and the arrow keys need somewhere to start from.
        if (!EventSystem::Current().Selected()) _tabs[open]->Select();
    }

    void ShowOpenPage() {
        for (std::size_t i = 0; i < _tabs.size(); ++i) _pages[i]->SetActive(_tabs[i]->IsOn());
    }

    void FillList() {
        for (int place = 1; place <= RowCount; ++place) {
            GalleryRow& row = _row.Instantiate<GalleryRow>(_rows.Get());
            row.Fill(place);
            WhileAlive += row.ValueChanged_E.Connect([this, &row](bool isOn) {
                if (isOn) _chosenName->Set(row.PlayerName());
            });
            row.Set(place == 3);
        }
    }

    void FillPicker() {
        for (const auto& [name, paint] : Rackets) {
            Toggle& card = _racket.Instantiate<Toggle>(_rackets.Get());
            card.Object().Name = name;
            PartOf<Image>(card.Object(), "Icon").SetColor(Color::Hex(paint));
            PartOf<Text>(card.Object(), "Name").Set(name);
            PartOf<Text>(card.Object(), "Price").Set(ToText(1600 * _rackets->ChildCount(), "N0"));
            WhileAlive += card.Clicked_E.Connect([this, &card] { _picker->ScrollTo(card.Object(), /*atOnce*/ false); });
        }
    }

    void FillIcons() {
        for (const std::string& file : Resources::List("ui/icons")) {
            const std::string name = file.substr(file.rfind('/') + 1);
            const SceneObject& cell = _icon.Instantiate(_icons.Get());
            PartOf<Image>(cell, "Icon").SetSprite(UiSprite::Named(name));
            PartOf<Text>(cell, "Name").Set(name);
        }
    }

    void OnBrightnessChanged(float percent) {
        _brightness->Set(ToText(percent));
        _bar->RunTo(percent / 100);
    }

    void OnNameChanged(const std::string& name) {
        _greeting->Set(Format("Good to meet you, <b>{0}</b>!", Text::Foreign(name)));
    }

    void OnRacketPicked(SceneObject* card) {
        card->Get<Toggle>()->Set(true);
        _pickedName->Set(card->Name);
    }

    void OnNotifyClicked() { Destroy(_notification.Instantiate(&Object()), NotificationSeconds); }
    void OnQuitClicked() { Engine::Quit(); }

    std::vector<Ref<Toggle>> _tabs;
    std::vector<Ref<SceneObject>> _pages;
    Ref<Text> _brightness, _greeting, _chosenName, _pickedName;
    Ref<Bar> _bar;
    Ref<Dropdown> _quality;
    Ref<Picker> _picker;
    Ref<SceneObject> _rows, _rackets, _icons, _openDialog;
    Template _row, _racket, _icon, _dialog, _notification;
};

const LayoutClass<GalleryRow> rowClass{"GalleryRow"};
const LayoutClass<GalleryDialog> dialogClass{"GalleryDialog"};
const LayoutClass<GallerySounds> soundsClass{"GallerySounds"};
const LayoutClass<Gallery> galleryClass{"Gallery"};

void Open(const CommandLine& commandLine) {
    SceneObject& clicks = Scenes::Active().Create("Clicks");
    clicks.Add<SoundSource>();
    clicks.Add<UiSoundPlayer>();

    Template::Load("Samples/Backdrop").Instantiate();
    Gallery& gallery = Template::Load("Samples/Gallery").Instantiate<Gallery>();
    gallery.ShowPage(commandLine.Text("--page", "options"));
    if (commandLine.Has("--dropdown")) gallery.OpenDropdown();
    if (commandLine.Has("--dialog")) gallery.OpenDialog();
}

const DeveloperScene scene{
    "gallery", "the interface toolkit (--page options|list|picker|text|icons|states|sound, --dropdown, --dialog)",
    Open};

}  // namespace
