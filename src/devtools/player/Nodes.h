#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/scene/SceneObject.h"

/// What a person can see and click: objects of the interface, and clickable things of the scene.
///
/// The path `Shop/Buy` is an object named Buy anywhere below one named Shop; `Item[2]` is the second shown Item.
namespace Nodes {

/// With ScrolledAway, what a list has moved off the screen counts as shown too.
enum class Scope { OnScreen, ScrolledAway };

/// The shown ones, in hierarchy order.
std::vector<engine::SceneObject*> FindAll(std::string_view path, Scope scope = Scope::OnScreen);

/// None when none is shown; several are a ScriptFailure.
engine::SceneObject* Find(std::string_view path, Scope scope = Scope::OnScreen);

/// Active, on the screen and at least half opaque.
bool IsShown(const engine::SceneObject& node, Scope scope = Scope::OnScreen);

/// In pixels; none for what has no place on the screen.
std::optional<engine::Rect> ScreenRectOf(const engine::SceneObject& node);

/// Where a click would reach it now, or else what is in the way.
struct Reach {
    std::optional<glm::vec2> Point;
    std::string Obstacle;
};
Reach ReachOf(engine::SceneObject& node);

/// Everything that takes a click now, in hierarchy order.
std::vector<engine::SceneObject*> AllReachable();

/// The texts in it, one a line.
std::string TextOf(const engine::SceneObject& node);

/// The names from the top of its scene down.
std::string PathOf(const engine::SceneObject& node);

/// What the pointer would hit there; may be none.
engine::SceneObject* TopHit(glm::vec2 screen);

}  // namespace Nodes
