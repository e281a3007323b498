#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"

// Each changes one value of what stands beside it evenly, on real time unless it says otherwise.

namespace UI::Effects {

/// Runs the slider or the bar beside it from where it stands to a value.
class SliderAnimation : public engine::Component {
public:
    void SetTargetValue(float value, bool immediately);

    template <class V> static void Fields(V& v) { v("duration", &SliderAnimation::_transitionDuration); }

private:
    float Shown() const;
    void Show(float value) const;

    float _transitionDuration = 0.5f;
    engine::Tween _run;
};

/// Counts the label beside it from the number that it shows, or from 0 if that is no plain number.
class TextCounterAnimation : public engine::Component {
public:
    engine::Text& Target() const { return *engine::Ref(Object().Get<engine::Text>()); }
    void SetTargetValue(int value, bool immediately);

    template <class V> static void Fields(V& v) {
        v("format", &TextCounterAnimation::_formatString);
        v("duration", &TextCounterAnimation::_transitionDuration);
    }

private:
    void OnFrame() override;
    void Show(int value);

    std::string _formatString;  // with a "{0}"; empty for the bare number
    float _transitionDuration = 1;
    int _currentValue = 0, _lastValue = 0, _targetValue = 0;
    double _timer = 0;
};

/// Replaces a text by a larger copy that fades in over it and shrinks into its place.
class ReplaceTextAnimation : public engine::Component {
public:
    engine::Text& TargetText() const { return *_targetText; }
    void SetTargetValue(std::string text, bool immediately);

    template <class V> static void Fields(V& v) {
        v("_targetText", &ReplaceTextAnimation::_targetText);
        v("_replacementText", &ReplaceTextAnimation::_replacementText);
        v("duration", &ReplaceTextAnimation::_transitionDuration);
        v("replacement-scale", &ReplaceTextAnimation::_replacementScale);
    }

private:
    void Show(float progress) const;

    engine::Ref<engine::Text> _targetText, _replacementText;
    float _transitionDuration = 0.5f, _replacementScale = 1.2f;
    engine::Tween _change;
};

}  // namespace UI::Effects

/// Scales its rectangle, on game time.
class RectTransformScaleEffect : public engine::UiComponent {
public:
    void StartAnimation(float startScale, float endScale, float time);
    void StopAnimation(float scale);
    void SetScale(float scale) const { Rectangle().Scale = glm::vec2(scale); }

protected:
    /// Hidden on the way, it still ends at its last size.
    void OnDisable() override;

private:
    engine::Routine Run(float startScale, float endScale, float time);

    engine::Handle _run;
    std::optional<float> _endScale;
};
