#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// A tree of objects that is loaded and removed as one.
class Scene {
public:
    explicit Scene(std::string name);

    const std::string& Name() const { return _root->Name; }

    SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    SceneObject& Create(std::string name, const SceneObject::Recipe& recipe);

    Living<SceneObject> Objects() const { return _root->Children(); }

private:
    friend class Scenes;

    std::unique_ptr<SceneObject> _root;
    bool _isPermanent = false;
};

/// A load under way. A routine can wait for it.
class SceneLoad {
public:
    /// While this is off the load stays at a progress of 0.9.
    bool AllowActivation = true;

    float Progress() const { return _isCompleted ? 1.0f : 0.9f; }
    bool IsCompleted() const { return _isCompleted; }

    /// The builder threw; that is in the log, and the scene is not there.
    bool HasFailed() const { return _hasFailed; }

private:
    friend class Scenes;

    bool _isCompleted = false, _hasFailed = false;
};

enum class LoadMode {
    Replace,  // removes every other scene but the permanent ones
    Add
};

/// The loaded scenes, and the builders of all that can be loaded.
class Scenes {
public:
    /// Fills the scene. No hook runs before it has returned, so OnCreate finds everything that it made.
    using Builder = std::function<void(Scene&)>;

    /// A permanent scene stays for the whole run once it is loaded.
    static void Register(std::string name, Builder builder, bool isPermanent = false);

    /// The scene is activated at the end of the frame: the old ones are disabled and destroyed, then it is built.
    static std::shared_ptr<SceneLoad> Load(std::string_view name, LoadMode mode = LoadMode::Replace);

    /// Loads a scene inside the call, for the start of the program and for tests. A builder's failure reaches the
    /// caller.
    static Scene& LoadNow(std::string_view name, LoadMode mode = LoadMode::Replace);

    /// Where objects go that are made without a scene or a parent: the last one that replaced the others.
    static Scene& Active();
    static Scene* Loaded(std::string_view name);

    /// Moves the object to the top of a scene that no load removes.
    static void KeepAcrossLoads(SceneObject& object);

    /// The searches go through the active objects of all scenes, in load order.
    template <class T> static T* Find() {
        for (const SceneObject* root : ActiveRoots()) {
            if (T* found = root->GetInChildren<T>()) return found;
        }
        return nullptr;
    }

    template <class T> static std::vector<T*> FindAll() {
        std::vector<T*> found;
        for (const SceneObject* root : ActiveRoots()) root->Collect(found, /*includeInactive*/ false);
        return found;
    }

    static SceneObject* FindByName(std::string_view name);
    static SceneObject* FindByTag(std::string_view tag);

    /// The living objects of all scenes, inactive ones included.
    static std::size_t ObjectCount();

private:
    friend class Component;
    friend class Engine;
    friend class SceneObject;
    friend void Destroy(Component&);
    friend void Destroy(SceneObject&);

    struct State;
    static std::unique_ptr<State> _state;
    static State& Current();

    static void Open();
    static void Close();

    static void Call(Component::Tick tick);
    static void EnterCallLists(Component& component);
    static void LeaveCallLists(Component& component);

    static void FreeAtEndOfFrame(SceneObject& object);
    static void FreeAtEndOfFrame(Component& component);
    static void FreeDead();
    static void ActivateLoads();
    static void Remove(bool includePermanent);

    static std::vector<const SceneObject*> ActiveRoots();
};

/// Makes an object from a template and returns its T, complete, with hooks run if the parent is active.
/// Without a parent it goes into the active scene.
template <class T>
T& Instantiate(const SceneObject::Recipe& recipe, SceneObject* parent = nullptr, const Placement& placement = {}) {
    T* root = nullptr;
    const auto build = [&](SceneObject& object) {
        object.Transform().SetLocal(placement);
        recipe(object);
        root = object.Get<T>();
        if (!root) throw Exception("The template '" + object.Name + "' lacks the component that was asked for.");
    };
    parent ? parent->CreateChild("", build) : Scenes::Active().Create("", build);
    return *root;
}

}  // namespace engine
