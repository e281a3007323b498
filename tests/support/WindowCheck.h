#pragma once

#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

/// What is wrong with a window or a screen, one sentence for each fault.
namespace WindowCheck {

/// 16:9, 4:3 and 21:9.
inline constexpr glm::ivec2 ScreenSizes[] = {{800, 450}, {800, 600}, {1050, 450}};

/// As it is shown now: texts that are cut or leave their box, missing pictures, controls outside the screen or under
/// something else, and controls that the gamepad cannot walk to. One that a key presses instead has a
/// ButtonKeyBinding, or says navigation="none".
std::vector<std::string> FaultsOf(const engine::SceneObject& window);

/// Wherever the window names one of many things of a kind, such as rackets, it names the one with the longest text.
void ShowLongestTexts(const engine::SceneObject& window);

/// Words that stand in the layout, or in a file that it includes, instead of a key.
std::vector<std::string> WordsIn(const std::string& layout);

}  // namespace WindowCheck
