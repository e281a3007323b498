#pragma once

#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// One volume: a slider, and a toggle that mutes it and brings back the last volume that could be heard.
class AbstractAudioSettingsView : public engine::Component {
public:
    static constexpr float DefaultVolume = 0.52f, LeastAudibleVolume = 0.1f;

    void OnVolumeChanged(float value);
    void OnMusicToggled(bool isOn);

    template <class V> static void Fields(V& v) {
        v("_slider", &AbstractAudioSettingsView::_slider);
        v("_toggle", &AbstractAudioSettingsView::_toggle);
        v("_toggleImage", &AbstractAudioSettingsView::_toggleImage);
        v("_valueLabel", &AbstractAudioSettingsView::_valueLabel);
        v("on-sprite", &AbstractAudioSettingsView::_onSprite);
        v("off-sprite", &AbstractAudioSettingsView::_offSprite);
        v("OnVolumeChanged", &AbstractAudioSettingsView::OnVolumeChanged);
        v("OnMusicToggled", &AbstractAudioSettingsView::OnMusicToggled);
    }

protected:
    void OnEnable() override;

    virtual std::string PrefsKey() const = 0;
    virtual void SetVolume(float volume) const = 0;

private:
    /// The setting that remembers the last volume that could be heard.
    std::string SavedPrefsKey() const { return PrefsKey() + "Saved"; }
    void KeepIfAudible(float volume) const;
    void Choose(float volume) const;
    void RefreshView(float volume) const;

    engine::Ref<engine::Slider> _slider;
    engine::Ref<engine::Toggle> _toggle;
    engine::Ref<engine::Image> _toggleImage;
    engine::Ref<engine::Text> _valueLabel;
    engine::UiSprite _onSprite, _offSprite;
};

/// The volume of everything but the music.
class SoundSlider : public AbstractAudioSettingsView {
    std::string PrefsKey() const override;
    void SetVolume(float volume) const override;
};

class MusicController : public AbstractAudioSettingsView {
    std::string PrefsKey() const override;
    void SetVolume(float volume) const override;
};

/// The toggle beside it chooses whether the ball is heard from where it is. The choice lasts until the game ends.
class SoundControllerUI : public engine::Component {
protected:
    void OnEnable() override;

private:
    void OnUseSoundPositioningChange(bool state);
};
