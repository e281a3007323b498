#pragma once

#include "engine/ui/graphics/Text.h"

/// The label that a character's panel keeps above its head.
class CharacterInfoUI : public engine::UiComponent {
public:
    /// Heeded only in every fifteenth frame, so that a figure that changes all the time can be read.
    void SetText(std::string text);
    /// In pixels of the screen.
    void SetPosition(glm::vec2 screen);
    /// Over a thing of the scene. Without one, or with one behind the camera, it is hidden.
    void ShowAt(const engine::Transform* target, std::string text);

    template <class V> static void Fields(V& v) { v("_text", &CharacterInfoUI::_text); }

private:
    engine::Ref<engine::Text> _text;
};
