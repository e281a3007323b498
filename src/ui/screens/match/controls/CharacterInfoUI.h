#pragma once

#include "engine/ui/graphics/Text.h"

/// The label that a character's panel keeps above its head.
class CharacterInfoUI : public engine::UiComponent {
public:
    /// Sets the text only in every fifteenth frame, so that a number that changes all the time can be read.
    void SetText(std::string text);
    /// The position is in pixels of the screen.
    void SetPosition(glm::vec2 screen);
    /// Shows the text over a thing of the scene. The label is hidden when there is no thing, or when it is behind the
    /// camera.
    void ShowAt(const engine::Transform* target, std::string text);

    template <class V> static void Fields(V& v) { v("_text", &CharacterInfoUI::_text); }

private:
    engine::Ref<engine::Text> _text;
};
