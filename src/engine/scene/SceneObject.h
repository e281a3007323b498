#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

class Scene;

/// The living ones among objects or components. It stays valid while others are added or destroyed.
template <class T> class Living {
public:
    using Owners = std::vector<std::unique_ptr<T>>;

    class Iterator {
    public:
        explicit Iterator(const Owners& owners) : _owners(&owners) { SkipDead(); }

        T& operator*() const { return *(*_owners)[_index]; }
        bool operator==(std::default_sentinel_t) const { return _index >= _owners->size(); }
        Iterator& operator++() {
            ++_index;
            SkipDead();
            return *this;
        }

    private:
        void SkipDead() {
            while (_index < _owners->size() && !(*_owners)[_index]->IsAlive()) ++_index;
        }

        const Owners* _owners;
        std::size_t _index = 0;
    };

    explicit Living(const Owners& owners) : _owners(owners) {}

    Iterator begin() const { return Iterator(_owners); }
    std::default_sentinel_t end() const { return {}; }

private:
    const Owners& _owners;
};

/// What stays the same when an object gets another parent.
enum class Attach { KeepWorld, KeepLocal, ResetLocal };

/// A node of a scene: a name, a transform, components in attach order and ordered children. Its parent owns it.
class SceneObject final : public Mortal {
public:
    /// Fills a new object with components and children. No hook runs before the whole is complete.
    using Recipe = std::function<void(SceneObject&)>;

    ~SceneObject();

    /// Names are ids: exact and case-sensitive.
    std::string Name;
    std::string Tag;
    int Layer = 0;

    engine::Transform& Transform() { return _transform; }
    const engine::Transform& Transform() const { return _transform; }

    /// The object's own flag.
    bool IsActive() const { return _isActive; }
    bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }

    /// Every hook that this makes due has run when it returns: all OnCreate, then all OnEnable, parents first.
    void SetActive(bool active);

    /// Among components of one order number, those of the object with the lower rank are called first. 0 at first.
    int Rank() const { return _rank; }
    void SetRank(int rank);

    SceneObject& CreateChild(std::string name, const Recipe& recipe = {});

    /// The object that owns this one; none for an object at the top of its scene.
    SceneObject* Parent() const { return _parent && _parent->_parent ? _parent : nullptr; }
    void SetParent(SceneObject* parent, Attach attach = Attach::KeepWorld);

    /// Whether the object lies below `ancestor`, or is it.
    bool IsWithin(const SceneObject& ancestor) const;

    Living<SceneObject> Children() const { return Living(_children); }
    int ChildCount() const;
    SceneObject* Child(int index) const;
    SceneObject* FindChild(std::string_view name) const;

    /// The first of that name anywhere below, active or not; depth first.
    SceneObject* FindBelow(std::string_view name) const;

    /// Sibling order is drawing order. The index is clamped.
    int SiblingIndex() const;
    void SetSiblingIndex(int index);

    /// A child came, went, moved among its siblings or changed its own active flag.
    Event<> ChildrenChanged_E;

    /// The object has another parent, or one of those above it has.
    Event<> AncestorsChanged_E;

    /// Settings first, then OnCreate and OnEnable if the object is active.
    template <class T, class Settings> T& Add(Settings&& settings) {
        T& component = static_cast<T&>(Adopt(std::make_unique<T>()));
        settings(component);
        Wake(component);
        return component;
    }
    template <class T> T& Add() {
        return Add<T>([](T&) {});
    }

    /// For a component that was made by name, or with arguments.
    Component& Add(std::unique_ptr<Component> component);

    template <class T> T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }

    Living<Component> Components() const { return Living(_components); }

    /// Look-ups include the object itself, and T may be a base class or an interface. Nothing found is none.
    template <class T> T* Get() const {
        for (Component& component : Components()) {
            if (T* found = dynamic_cast<T*>(&component)) return found;
        }
        return nullptr;
    }

    template <class T> T* GetInParents() const {
        if (T* found = Get<T>()) return found;
        return _parent ? _parent->GetInParents<T>() : nullptr;
    }

    /// Children whose own flag is off are left out, with all below them, unless asked for.
    template <class T> T* GetInChildren(bool includeInactive = false) const {
        if (T* found = Get<T>()) return found;
        for (const SceneObject& child : Children()) {
            if (!includeInactive && !child._isActive) continue;
            if (T* found = child.GetInChildren<T>(includeInactive)) return found;
        }
        return nullptr;
    }

    template <class T> std::vector<T*> GetAllInChildren(bool includeInactive = false) const {
        std::vector<T*> found;
        Collect(found, includeInactive);
        return found;
    }

private:
    friend class Scene;
    friend class Scenes;
    friend void Destroy(SceneObject&);

    explicit SceneObject(std::string name);

    template <class T> void Collect(std::vector<T*>& found, bool includeInactive) const {
        for (Component& component : Components()) {
            if (T* match = dynamic_cast<T*>(&component)) found.push_back(match);
        }
        for (const SceneObject& child : Children()) {
            if (includeInactive || child._isActive) child.Collect(found, includeInactive);
        }
    }

    Component& Adopt(std::unique_ptr<Component> component);
    static void Wake(Component& component);

    void Build(const Recipe& recipe);
    void MoveUnder(SceneObject& parent, Attach attach);
    void Link(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Unlink();
    void TellAncestorsChanged();

    void UpdateActivity();
    void MarkActivity(std::vector<Component*>& affected);
    void Doom();
    void Kill();
    void End();

    engine::Transform _transform{*this};
    SceneObject* _parent = nullptr;  // at the top of a scene: the scene's hidden root
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    int _rank = 0;
    bool _isActive = true, _isActiveInHierarchy = false, _isBeingBuilt = false, _isDoomed = false;
};

/// Destroys the object and all below it, as Destroy(Component&) says. Children and the place in the tree stay until
/// the end of the frame, so code may go on reading through a plain pointer for the rest of its call.
void Destroy(SceneObject& object);
void Destroy(SceneObject& object, double afterGameSeconds);

}  // namespace engine
