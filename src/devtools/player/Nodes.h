#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/scene/SceneObject.h"

/// Finds what a person can see and click: objects of the interface, and clickable things of the scene.
///
/// The path `Shop/Buy` is an object named Buy anywhere below one named Shop; `Item[2]` is the second visible Item.
namespace Nodes {

/// With `ScrolledAway`, an item that a list has moved off the screen counts as visible too.
enum class Scope { OnScreen, ScrolledAway };

/// The visible nodes with that path, in the order of the hierarchy.
std::vector<engine::SceneObject*> FindAll(std::string_view path, Scope scope = Scope::OnScreen);

/// The visible node with that path, or none. Throws a ScriptFailure if there are several.
engine::SceneObject* Find(std::string_view path, Scope scope = Scope::OnScreen);

/// Whether the node is active, on the screen and at least half opaque.
bool IsShown(const engine::SceneObject& node, Scope scope = Scope::OnScreen);

/// The node's place in pixels; none for something that has no place on the screen.
std::optional<engine::Rect> ScreenRectOf(const engine::SceneObject& node);

/// A point where a click would reach a node now, or else what is in the way.
struct Reach {
    std::optional<glm::vec2> Point;
    std::string Obstacle;
};
Reach ReachOf(engine::SceneObject& node);

/// Everything that can be clicked now, in the order of the hierarchy.
std::vector<engine::SceneObject*> AllReachable();

/// The texts in the node, one on each line.
std::string TextOf(const engine::SceneObject& node);

/// The node's path, with all names from the top of its scene down.
std::string PathOf(const engine::SceneObject& node);

/// What the pointer would hit at this point, or none.
engine::SceneObject* TopHit(glm::vec2 screen);

}  // namespace Nodes
