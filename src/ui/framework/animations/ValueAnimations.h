#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"

// Components that change one value of what stands beside them evenly, on real time unless they say otherwise.

namespace UI::Effects {

/// Moves the slider or the bar beside it to a value.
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

/// Makes the label beside it count to a value, from the number that it shows, or from 0 if it shows no plain number.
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

    std::string _formatString;  // has a "{0}" for the number; empty for the number alone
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
    /// Jumps to the end size, so that an object that is hidden on the way does not keep a size in between.
    void OnDisable() override;

private:
    engine::Routine Run(float startScale, float endScale, float time);

    engine::Handle _run;
    std::optional<float> _endScale;
};
