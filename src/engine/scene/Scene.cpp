/*
 * Keeps the one State that exists between Open and Close, and takes scenes through load, removal
 * and release. Load puts a request into a queue; ActivateLoads passes it to LoadNow, which removes
 * the old scenes if asked, adds an empty one and runs its builder. Death has two stages: Remove
 * and Destroy kill objects but leave them linked in the tree, and FreeDead later runs the
 * outstanding End calls and releases the memory. In between, dead scenes still stand in the list,
 * so the lookups test IsAlive.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <array>
#include <bit>
#include <map>

#include "engine/scene/CallList.h"

namespace engine {
namespace {

// Depth first: a match deep below the first child wins over the second child itself. An inactive
// child hides everything below it, and the parent is not tested.
template <class Test> SceneObject* FindActive(const SceneObject& parent, const Test& test) {
    for (SceneObject& child : parent.Children()) {
        if (!child.IsActive()) continue;
        if (test(child)) return &child;
        if (SceneObject* found = FindActive(child, test)) return found;
    }
    return nullptr;
}

template <class Test> SceneObject* FindActive(const std::vector<const SceneObject*>& roots, const Test& test) {
    for (const SceneObject* root : roots) {
        if (SceneObject* found = FindActive(*root, test)) return found;
    }
    return nullptr;
}

std::size_t CountBelow(const SceneObject& parent) {
    std::size_t count = 0;
    for (const SceneObject& child : parent.Children()) count += 1 + CountBelow(child);
    return count;
}

}  // namespace

Scene::Scene(std::string name) : _root(new SceneObject(std::move(name))) {}

SceneObject& Scene::Create(std::string name, SceneObject* parent) {
    return (parent ? *parent : *_root).CreateChild(std::move(name));
}

SceneObject& Scene::Create(std::string name, const SceneObject::Recipe& recipe) {
    return _root->CreateChild(std::move(name), recipe);
}

struct Scenes::State {
    struct Known {
        Builder Build;
        bool IsPermanent;
    };
    struct Pending {
        std::string Name;
        LoadMode Mode;
        std::shared_ptr<SceneLoad> Load;
    };

    std::map<std::string, Known, std::less<>> Builders;
    std::vector<Pending> Loads;
    std::vector<std::unique_ptr<Scene>> Scenes;  // in load order; a removed one stays until its objects are freed
    Scene* Active = nullptr;
    Scene* Survivors = nullptr;

    // Scenes::Call uses the tick's bit number as the index, so this order must match the order of
    // the bits: a tick of 4 picks index 2.
    std::array<CallList, 3> CallLists{CallList(Component::Step), CallList(Component::Frame),
                                      CallList(Component::LateFrame)};
    std::int64_t Activations = 0;

    std::vector<SceneObject*> DeadObjects;
    std::vector<Component*> DeadComponents;

    Scene& AddEmpty(std::string name, bool isPermanent) {
        Scene& scene = *Scenes.emplace_back(std::make_unique<Scene>(std::move(name)));
        scene._isPermanent = isPermanent;
        return scene;
    }

    const Known& BuilderOf(std::string_view name) const {
        const auto known = Builders.find(name);
        if (known == Builders.end()) throw Exception("There is no scene '" + std::string(name) + "'.");
        return known->second;
    }
};

std::unique_ptr<Scenes::State> Scenes::_state;

Scenes::State& Scenes::Current() {
    if (!_state) throw Exception("Scenes need a running engine.");
    return *_state;
}

void Scenes::Open() {
    _state = std::make_unique<State>();
    _state->Survivors = &_state->AddEmpty("Survivors", /*isPermanent*/ true);
    _state->Active = &_state->AddEmpty("First", /*isPermanent*/ false);
    for (const auto& scene : _state->Scenes) scene->_root->Build({});
}

void Scenes::Close() {
    Remove(/*includePermanent*/ true);
    // Runs the last hooks while the state still exists, since Current throws without it.
    FreeDead();
    _state.reset();
}

void Scenes::Register(std::string name, Builder builder, bool isPermanent) {
    Current().Builders.insert_or_assign(std::move(name), State::Known{std::move(builder), isPermanent});
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string_view name, LoadMode mode) {
    // Called for its exception: an unknown name fails here, at the caller, not later in
    // ActivateLoads.
    Current().BuilderOf(name);
    Current().Loads.push_back({std::string(name), mode, std::make_shared<SceneLoad>()});
    return Current().Loads.back().Load;
}

Scene& Scenes::LoadNow(std::string_view name, LoadMode mode) {
    State& state = Current();
    // A copy, because the builder may register the same name again and so replace the function
    // that is running.
    const State::Known known = state.BuilderOf(name);
    // Tested before Remove, so asking for a permanent scene that is already loaded removes
    // nothing, even with Replace.
    if (Scene* loaded = Loaded(name); loaded && known.IsPermanent) return *loaded;

    if (mode == LoadMode::Replace) Remove(/*includePermanent*/ false);
    Scene& scene = state.AddEmpty(std::string(name), known.IsPermanent);
    // Set before the build, so that objects the builder makes without a parent land in the new
    // scene. If the builder throws, the root is dead and Active falls back to Survivors.
    if (mode == LoadMode::Replace) state.Active = &scene;
    scene._root->Build([&](SceneObject&) { known.Build(scene); });
    return scene;
}

void Scenes::Remove(bool includePermanent) {
    State& state = Current();
    std::vector<SceneObject*> roots;
    for (const auto& scene : state.Scenes) {
        if (scene->_root->IsAlive() && (includePermanent || !scene->_isPermanent)) roots.push_back(scene->_root.get());
    }

    // Everything is disabled before anything dies: an OnDisable may reach into another of these scenes.
    for (SceneObject* root : roots) {
        // Set directly, because SetActive raises an event on the parent and a root has none.
        root->_isActive = false;
        root->UpdateActivity();
    }
    for (SceneObject* root : roots) Destroy(*root);
    // OnDestroy runs now, before LoadNow builds the new scene. The roots are also on the dead
    // list, so FreeDead calls End on them once more.
    for (SceneObject* root : roots) root->End();
}

void Scenes::ActivateLoads() {
    auto& loads = Current().Loads;

    // A load that a new scene begins belongs to the next frame, or a scene that loads itself would never let one end.
    for (std::size_t due = loads.size(); due > 0 && loads.front().Load->AllowActivation; --due) {
        // Taken out of the queue before it is built, because the builder may add to the queue and
        // move its elements. With two loads due, a third added meanwhile waits for the next call.
        // A load whose AllowActivation is off also holds back those behind it.
        const State::Pending pending = std::move(loads.front());
        loads.erase(loads.begin());
        pending.Load->_hasFailed = !Guarded([&] { LoadNow(pending.Name, pending.Mode); });
        // Set after a failure too, so that a routine waiting for the load goes on.
        pending.Load->_isCompleted = true;
    }
}

Scene& Scenes::Active() {
    const State& state = Current();
    return state.Active && state.Active->_root->IsAlive() ? *state.Active : *state.Survivors;
}

Scene* Scenes::Loaded(std::string_view name) {
    for (const auto& scene : Current().Scenes) {
        if (scene->_root->IsAlive() && scene->Name() == name) return scene.get();
    }
    return nullptr;
}

void Scenes::KeepAcrossLoads(SceneObject& object) {
    object.MoveUnder(*Current().Survivors->_root, Attach::KeepWorld);
}

SceneObject* Scenes::FindByName(std::string_view name) {
    return FindActive(ActiveRoots(), [name](const SceneObject& object) { return object.Name == name; });
}

SceneObject* Scenes::FindByTag(std::string_view tag) {
    return FindActive(ActiveRoots(), [tag](const SceneObject& object) { return object.Tag == tag; });
}

std::size_t Scenes::ObjectCount() {
    std::size_t count = 0;
    for (const auto& scene : Current().Scenes) count += CountBelow(*scene->_root);
    return count;
}

std::vector<const SceneObject*> Scenes::ActiveRoots() {
    std::vector<const SceneObject*> roots;
    for (const auto& scene : Current().Scenes) {
        if (scene->_root->IsAlive() && scene->_root->IsActive()) roots.push_back(scene->_root.get());
    }
    return roots;
}

void Scenes::Call(Component::Tick tick) {
    Current().CallLists[std::countr_zero<unsigned>(tick)].CallAll();
}

void Scenes::EnterCallLists(Component& component) {
    State& state = Current();
    // The running number sets apart components of equal order and rank: the one entered later gets
    // the greater key.
    component._callKey = {component.Order(), component.Object().Rank(), ++state.Activations};
    for (CallList& list : state.CallLists) list.Enter(component);
}

void Scenes::LeaveCallLists(Component& component) {
    for (CallList& list : Current().CallLists) list.Leave(component);
}

void Scenes::FreeAtEndOfFrame(SceneObject& object) {
    Current().DeadObjects.push_back(&object);
}

void Scenes::FreeAtEndOfFrame(Component& component) {
    Current().DeadComponents.push_back(&component);
}

void Scenes::FreeDead() {
    State& state = Current();
    if (state.DeadObjects.empty() && state.DeadComponents.empty()) return;

    // An OnDestroy may destroy more. All of them run before any memory goes.
    for (std::size_t objects = 0, components = 0;;) {
        // Read by index and size, since End may append to both lists. Components that were
        // destroyed alone go first, also when an object's End adds new ones.
        if (components < state.DeadComponents.size()) {
            state.DeadComponents[components++]->End();
        } else if (objects < state.DeadObjects.size()) {
            state.DeadObjects[objects++]->End();
        } else {
            break;
        }
    }

    // Everything is cut loose first, because one dead object may lie inside another.
    std::vector<std::unique_ptr<Scene>> scenes;
    // Locals die in reverse order: components, then objects, then scenes, so a component is freed
    // while its object still exists.
    std::vector<std::unique_ptr<SceneObject>> objects;
    std::vector<std::unique_ptr<Component>> components;
    for (Component* component : std::exchange(state.DeadComponents, {})) {
        auto& siblings = component->Object()._components;
        const auto place = std::ranges::find(siblings, component, &std::unique_ptr<Component>::get);
        components.push_back(std::move(*place));
        siblings.erase(place);
    }
    for (SceneObject* object : std::exchange(state.DeadObjects, {})) {
        // A scene's root has no parent; its Scene owns it and is moved out below.
        if (object->_parent) objects.push_back(object->Unlink());
    }
    for (auto& scene : state.Scenes) {
        if (scene->_root->IsAlive()) continue;
        if (scene.get() == state.Active) state.Active = nullptr;
        scenes.push_back(std::move(scene));
    }
    std::erase(state.Scenes, nullptr);
}

}  // namespace engine
