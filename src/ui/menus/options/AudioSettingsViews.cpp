#include "ui/menus/options/AudioSettingsViews.h"

#include <cmath>

#include "core/session/Grid.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/sound/SoundController.h"

const engine::LayoutClass<SoundSlider> soundSliderClass{"SoundSlider"};
const engine::LayoutClass<MusicController> musicControllerClass{"MusicController"};
const engine::LayoutClass<SoundControllerUI> soundControllerUIClass{"SoundControllerUI"};

void AbstractAudioSettingsView::OnEnable() {
    RefreshView(engine::Prefs::GetFloat(PrefsKey(), DefaultVolume));
    SetVolume(_slider->Value());
}

void AbstractAudioSettingsView::OnVolumeChanged(float value) {
    KeepIfAudible(value);
    Choose(value);
}

void AbstractAudioSettingsView::KeepIfAudible(float volume) const {
    if (volume >= LeastAudibleVolume) engine::Prefs::SetFloat(SavedPrefsKey(), volume);
}

void AbstractAudioSettingsView::OnMusicToggled(bool isOn) {
    // When the sound comes back, so must a volume that has never been changed.
    if (!isOn) KeepIfAudible(_slider->Value());
    Choose(isOn ? engine::Prefs::GetFloat(SavedPrefsKey(), DefaultVolume) : 0);
}

void AbstractAudioSettingsView::Choose(float volume) const {
    RefreshView(volume);
    SetVolume(volume);
    engine::Prefs::SetFloat(PrefsKey(), volume);
    engine::Prefs::Save();
}

void AbstractAudioSettingsView::RefreshView(float volume) const {
    _slider->Set(volume, /*notify*/ false);
    _toggle->Set(volume > 0, /*notify*/ false);
    _toggleImage->SetSprite(volume > 0 ? _onSprite : _offSprite);
    _valueLabel->Set(std::to_string(std::lround(volume * 100)));
}

std::string SoundSlider::PrefsKey() const {
    return SoundController::SoundVolumeKey;
}

void SoundSlider::SetVolume(float volume) const {
    Grid::SND->SetSoundVolume(volume);
}

std::string MusicController::PrefsKey() const {
    return SoundController::MusicVolumeKey;
}

void MusicController::SetVolume(float volume) const {
    Grid::SND->SetMusicVolume(volume);
}

void SoundControllerUI::OnEnable() {
    engine::Toggle& toggle = *Object().Get<engine::Toggle>();
    toggle.Set(Grid::SND->UseSoundPositioning(), /*notify*/ false);
    WhileEnabled += toggle.ValueChanged_E.Connect(this, &SoundControllerUI::OnUseSoundPositioningChange);
}

void SoundControllerUI::OnUseSoundPositioningChange(bool state) {
    Grid::SND->SetUseSoundPositioning(state);
}
