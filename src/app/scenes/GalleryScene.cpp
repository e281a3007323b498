#include <algorithm>
#include <array>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/scenes/GalleryLeague.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "engine/input/Input.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/UiSoundPlayer.h"
#include "engine/storage/Resources.h"
#include "engine/ui/CanvasGroup.h"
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

/// Turns "hit-soft" into "Hit soft".
std::string AsTitle(std::string_view name) {
    return Utf8::ToUpper(name.substr(0, 1)) + ReplaceAll(name.substr(1), "-", " ");
}

class GalleryGamepadHint : public Component {
    void OnFrame() override { Object().Get<CanvasGroup>()->Opacity = Input::IsGamepadActive() ? 1 : 0; }
};

class GalleryDialog : public Component, public CancelHandler {
public:
    static void Show() { Template::Load("Samples/GalleryDialog").Instantiate(); }

    void OnCancel() override {
        EventSystem::Current().Select(_selectedBefore.Get());
        Destroy(Object());
    }

    template <class V> static void Fields(V& v) {
        v("_safeButton", &GalleryDialog::_safeButton);
        v("OnCancel", &GalleryDialog::OnCancel);
    }

private:
    void OnCreate() override { _selectedBefore = EventSystem::Current().Selected(); }

    void OnLateFrame() override {
        const SceneObject* selected = EventSystem::Current().Selected();
        if (!selected || !selected->IsWithin(Object())) _safeButton->Select();
    }

    Ref<Button> _safeButton;
    Ref<SceneObject> _selectedBefore;
};

class GalleryOptions : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_brightness", &GalleryOptions::_brightness);
        v("_greeting", &GalleryOptions::_greeting);
        v("_bar", &GalleryOptions::_bar);
        v("OnBrightnessChanged", &GalleryOptions::OnBrightnessChanged);
        v("OnNameChanged", &GalleryOptions::OnNameChanged);
        v("OnNotifyClicked", &GalleryOptions::OnNotifyClicked);
        v("OnDialogClicked", &GalleryOptions::OnDialogClicked);
    }

private:
    void OnBrightnessChanged(float percent) {
        _brightness->Set(ToText(percent));
        _bar->RunTo(percent / 100);
    }

    void OnNameChanged(const std::string& name) {
        _greeting->Set(name.empty() ? "Who is there?" : Format("Good to meet you, <b>{0}</b>!", Text::Foreign(name)));
    }

    void OnNotifyClicked() {
        Destroy(Template::Load("Samples/GalleryNotification").Instantiate(), NotificationSeconds);
    }

    void OnDialogClicked() { GalleryDialog::Show(); }

    Ref<Text> _brightness, _greeting;
    Ref<Bar> _bar;
};

class GalleryRow : public Toggle {
public:
    void Fill(int place) {
        _place->Set(ToText(place));
        _name->Set(Format("{0} {1}", FirstNames[place % FirstNames.size()], LastNames[place % LastNames.size()]));
        _record->Set(Format("{0} : {1}", (RowCount - place) / 8, place / 8));
        if (place % 2 == 1) Object().Get<Graphic>()->SetColor(StyleSheet::Colors("row-odd"));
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

class GalleryList : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_rows", &GalleryList::_rows);
        v("_row", &GalleryList::_row);
        v("_chosenName", &GalleryList::_chosenName);
    }

private:
    void OnCreate() override {
        for (int place = 1; place <= RowCount; ++place) {
            GalleryRow& row = _row.Instantiate<GalleryRow>(_rows.Get());
            row.Fill(place);
            WhileAlive += row.ValueChanged_E.Connect([this, &row](bool isOn) {
                if (isOn) _chosenName->Set(row.PlayerName());
            });
            row.Set(place == 3);
        }
    }

    Ref<SceneObject> _rows;
    Template _row;
    Ref<Text> _chosenName;
};

class GalleryPicker : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_picker", &GalleryPicker::_picker);
        v("_cards", &GalleryPicker::_cards);
        v("_card", &GalleryPicker::_card);
        v("_pickedName", &GalleryPicker::_pickedName);
        v("OnPicked", &GalleryPicker::OnPicked);
        v("OnRacketsChanged", &GalleryPicker::OnRacketsChanged);
    }

private:
    void OnCreate() override {
        for (const auto& [name, paint] : Rackets) {
            Toggle& card = _card.Instantiate<Toggle>(_cards.Get());
            card.Object().Name = name;
            card.Object().FindBelow("New")->SetActive(_cards->ChildCount() % 3 == 0);
            PartOf<Image>(card.Object(), "Icon").SetColor(Color::Hex(paint));
            PartOf<Text>(card.Object(), "Name").Set(name);
            PartOf<Text>(card.Object(), "Price").Set(ToText(1600 * _cards->ChildCount(), "N0"));
            WhileAlive += card.Clicked_E.Connect([this, &card] { _picker->ScrollTo(card.Object(), /*atOnce*/ false); });
        }
    }

    void OnStart() override { _picker->ScrollTo(*_cards->Child(_cards->ChildCount() / 2), /*atOnce*/ true); }

    void OnPicked(SceneObject* card) {
        card->Get<Toggle>()->Set(true);
        _pickedName->Set(card->Name);
    }

    void OnRacketsChanged(bool showsRackets) {
        const UiSprite sprite = UiSprite::Named(showsRackets ? "racket" : "shoe");
        for (const SceneObject& card : _cards->Children()) PartOf<Image>(card, "Icon").SetSprite(sprite);
    }

    Ref<Picker> _picker;
    Ref<SceneObject> _cards;
    Template _card;
    Ref<Text> _pickedName;
};

class GalleryIcons : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_cells", &GalleryIcons::_cells);
        v("_cell", &GalleryIcons::_cell);
    }

private:
    void OnCreate() override {
        for (const std::string& file : Resources::List("ui/icons")) {
            const std::string name = file.substr(file.rfind('/') + 1);
            const SceneObject& cell = _cell.Instantiate(_cells.Get());
            PartOf<Image>(cell, "Icon").SetSprite(UiSprite::Named(name));
            PartOf<Text>(cell, "Name").Set(name);
        }
    }

    Ref<SceneObject> _cells;
    Template _cell;
};

/// Shows one control in every state. Only the first and the last can be used.
class GallerySpecimen : public Component {
public:
    template <class V> static void Fields(V& v) { v("_sample", &GallerySpecimen::_sample); }

private:
    void OnCreate() override {
        AddSample();
        AddSample().ShowAs(ControlState::Highlighted);
        AddSample().ShowAs(ControlState::Pressed);
        AddSample().SetInteractable(false);

        SceneObject& last = AddSample().Object();
        last.Get<Toggle>() ? last.Get<Toggle>()->Set(true) : last.SetActive(false);
    }

    Selectable& AddSample() { return *_sample.Instantiate(&Object()).GetInChildren<Selectable>(); }

    Template _sample;
};

/// A button for every sound. Music and ambience go on playing beside the others.
class GallerySounds : public Component {
public:
    template <class V> static void Fields(V& v) {
        v("_folders", &GallerySounds::_folders);
        v("_folder", &GallerySounds::_folder);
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
            SceneObject& kinds = *RowOf(clip->Name.substr(0, clip->Name.find('/'))).FindChild("Kinds");
            if (!kinds.FindChild(clip->Kind)) AddButton(clip->Kind, kinds);
        }
    }

    void OnFrame() override {
        const SoundSource& source = _effects->IsPlaying() ? *_effects : *_music;
        _playing->Set(source.IsPlaying() ? Format("{0}, {1:0.0} s", source.Clip()->Name, source.Position()) : "");
    }

    SceneObject& RowOf(const std::string& folder) {
        if (SceneObject* known = _folders->FindChild(folder)) return *known;
        return AddTitled(_folder, folder, *_folders);
    }

    void AddButton(const std::string& kind, SceneObject& parent) {
        Button& button = *AddTitled(_kind, kind, parent).Get<Button>();
        WhileAlive += button.Clicked_E.Connect([this, kind] { Play(SoundClip::AnyOf(SoundClip::OfKind(kind))); });
    }

    static SceneObject& AddTitled(const Template& recipe, const std::string& name, SceneObject& parent) {
        SceneObject& object = recipe.Instantiate(&parent);
        object.Name = name;
        PartOf<Text>(object, "Name").Set(AsTitle(name));
        return object;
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

    Ref<SceneObject> _folders;
    Template _folder, _kind;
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

    template <class V> static void Fields(V& v) {
        v("_tabs", &Gallery::_tabs);
        v("_pages", &Gallery::_pages);
        v("OnTabChanged", &Gallery::ShowOpenPage);
        v("OnQuitClicked", &Gallery::OnQuitClicked);
    }

private:
    void OnCreate() override { ShowOpenPage(); }

    void OnFrame() override {
        // Without a selection, the stick and the arrow keys have nowhere to begin.
        const std::size_t open = std::ranges::find(_tabs, true, &Toggle::IsOn) - _tabs.begin();
        const SceneObject* selected = EventSystem::Current().Selected();
        if (!selected) return _tabs[open]->Select();

        const Gamepad& gamepad = Input::ActiveGamepad();
        const int step = gamepad[PadButton::RightBumper].WasPressed() - gamepad[PadButton::LeftBumper].WasPressed();
        if (step == 0 || gamepad.Class != DeviceClass::Controller || !selected->IsWithin(Object())) return;
        Toggle& next = *_tabs[(open + _tabs.size() + step) % _tabs.size()];
        next.Set(true);
        next.Select();
    }

    void ShowOpenPage() {
        for (std::size_t i = 0; i < _tabs.size(); ++i) _pages[i]->SetActive(_tabs[i]->IsOn());
    }

    void OnQuitClicked() { Engine::Quit(); }

    std::vector<Ref<Toggle>> _tabs;
    std::vector<Ref<SceneObject>> _pages;
};

const LayoutClass<GalleryGamepadHint> hintClass{"GalleryGamepadHint"};
const LayoutClass<GalleryDialog> dialogClass{"GalleryDialog"};
const LayoutClass<GalleryOptions> optionsClass{"GalleryOptions"};
const LayoutClass<GalleryRow> rowClass{"GalleryRow"};
const LayoutClass<GalleryList> listClass{"GalleryList"};
const LayoutClass<GalleryPicker> pickerClass{"GalleryPicker"};
const LayoutClass<GalleryIcons> iconsClass{"GalleryIcons"};
const LayoutClass<GallerySpecimen> specimenClass{"GallerySpecimen"};
const LayoutClass<GallerySounds> soundsClass{"GallerySounds"};
const LayoutClass<Gallery> galleryClass{"Gallery"};

void OpenGallery(const CommandLine& commandLine) {
    SceneObject& clicks = Scenes::Active().Create("Clicks");
    clicks.Add<SoundSource>();
    clicks.Add<UiSoundPlayer>();

    Template::Load("Samples/Backdrop").Instantiate();
    if (commandLine.Has("--league")) {
        OpenGalleryLeague(commandLine.Text("--page", "Table"));
        return;
    }

    Gallery& gallery = Template::Load("Samples/Gallery").Instantiate<Gallery>();
    gallery.ShowPage(commandLine.Text("--page", "options"));
    Dropdown* dropdown = gallery.Object().GetInChildren<Dropdown>();
    if (dropdown && commandLine.Has("--dropdown")) dropdown->Open();
    if (commandLine.Has("--dialog")) GalleryDialog::Show();
}

const DeveloperScene galleryScene{
    "gallery",
    "the interface toolkit (--page options|list|picker|text|icons|states|sound, --dropdown, --dialog); "
    "with --league the game's own lists and widgets (--page Table|Ranking|Rackets|Widgets|Fitting)",
    OpenGallery};

}  // namespace
