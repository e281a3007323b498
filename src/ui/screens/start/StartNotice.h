#pragma once

#include <functional>
#include <string>

#include "engine/ui/graphics/Text.h"

/// Tells why the game cannot simply start, at a time when there are no windows yet. One button goes on, the other
/// quits.
class StartNotice : public engine::Component {
public:
    /// Without `proceed` there is only the button that quits.
    static StartNotice& Show(std::string text, std::function<void()> proceed = {});

    void SetText(std::string text) const { _textLabel->Set(std::move(text)); }

    void OnContinueClicked();
    void OnQuitClicked();

    template <class V> static void Fields(V& v) {
        v("_textLabel", &StartNotice::_textLabel);
        v("_continueButton", &StartNotice::_continueButton);
        v("OnContinueClicked", &StartNotice::OnContinueClicked);
        v("OnQuitClicked", &StartNotice::OnQuitClicked);
    }

private:
    engine::Ref<engine::Text> _textLabel;
    engine::Ref<engine::SceneObject> _continueButton;
    std::function<void()> _proceed;
};
