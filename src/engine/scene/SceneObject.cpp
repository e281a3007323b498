/*
 * Builds the tree of objects, switches subtrees on and off, and takes objects through their death.
 * A parent owns its children. SetActive, Build, MoveUnder and Doom change the flags and then call
 * UpdateActivity, which collects the components of the objects whose state changed and runs their
 * hooks afterwards. Destroy disables the subtree, marks it dead and hands its top to Scenes, where
 * the memory is released later; until then dead objects stay in _children, and sibling positions
 * count the living.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/scene/Scene.h"

namespace engine {
namespace {

/// The components whose hooks are due. Activations nest, so each uses the part behind those of the outer ones.
std::vector<Component*> dueComponents;

/// Later ones may lean on earlier ones.
template <class T> void FreeLastFirst(std::vector<std::unique_ptr<T>>& owners) {
    while (!owners.empty()) {
        const std::unique_ptr<T> last = std::move(owners.back());
        owners.pop_back();
    }
}

Routine DestroyLater(Ref<SceneObject> object, double seconds) {
    co_await Seconds{seconds};
    if (object) Destroy(*object);
}

}  // namespace

SceneObject::SceneObject(std::string name) : Name(std::move(name)) {
    _transform.Snap();
}

SceneObject::~SceneObject() {
    FreeLastFirst(_children);
    FreeLastFirst(_components);
}

void SceneObject::SetActive(bool active) {
    if (active == _isActive) return;

    _isActive = active;
    UpdateActivity();
    _parent->ChildrenChanged_E.Raise();
}

void SceneObject::SetRank(int rank) {
    if (std::exchange(_rank, rank) == rank) return;

    for (Component& component : Components()) {
        // Components that are not running get the rank when they enter the lists. Re-entering
        // gives a new key, which is greater than those of the same order and rank.
        if (!component._isRunning) continue;
        Scenes::LeaveCallLists(component);
        Scenes::EnterCallLists(component);
    }
}

SceneObject& SceneObject::CreateChild(std::string name, const Recipe& recipe) {
    if (!IsAlive()) throw DeadReference();

    Link(std::unique_ptr<SceneObject>(new SceneObject(std::move(name))));
    SceneObject& child = *_children.back();
    child.Build(recipe);
    ChildrenChanged_E.Raise();
    return child;
}

void SceneObject::Build(const Recipe& recipe) {
    // Holds the whole subtree inactive while the recipe runs, children created in it included. The
    // UpdateActivity at the end then wakes them together, so hooks find the finished tree.
    _isBeingBuilt = true;
    try {
        if (recipe) recipe(*this);
    } catch (...) {
        Destroy(*this);  // half an object helps nobody
        throw;
    }
    _isBeingBuilt = false;
    UpdateActivity();
}

void SceneObject::SetParent(SceneObject* parent, Attach attach) {
    if (!parent) {
        parent = _parent;
        while (parent->_parent) parent = parent->_parent;
    }
    MoveUnder(*parent, attach);
}

void SceneObject::MoveUnder(SceneObject& parent, Attach attach) {
    if (!IsAlive() || !parent.IsAlive()) throw DeadReference();
    if (parent.IsWithin(*this)) throw Exception("'" + Name + "' cannot become its own descendant.");

    // Comes before the early return, so it also resets an object that keeps its parent.
    if (attach == Attach::ResetLocal) _transform.SetLocal({});
    if (&parent == _parent) return;

    // Read before the move, which changes the parent transform. A world scale of 6 under a parent
    // of scale 2 becomes a local scale of 3.
    const Placement world = _transform.World();
    SceneObject& oldParent = *_parent;
    parent.Link(Unlink());
    if (attach == Attach::KeepWorld) {
        _transform.SetPosition(world.Position);
        _transform.SetRotation(world.Rotation);
        _transform.SetLocalScale(world.Scale / parent._transform.World().Scale);
    }
    _transform.Snap();

    TellAncestorsChanged();
    UpdateActivity();
    oldParent.ChildrenChanged_E.Raise();
    parent.ChildrenChanged_E.Raise();
}

void SceneObject::Link(std::unique_ptr<SceneObject> child) {
    child->_parent = this;
    child->_transform._parent = _parent ? &_transform : nullptr;  // a scene's root stands at the origin
    _children.push_back(std::move(child));
}

// The caller must keep the result, or the object dies. _parent stays set, which SetSiblingIndex
// relies on.
std::unique_ptr<SceneObject> SceneObject::Unlink() {
    auto& siblings = _parent->_children;
    const auto place = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    return self;
}

void SceneObject::TellAncestorsChanged() {
    AncestorsChanged_E.Raise();
    for (SceneObject& child : Children()) child.TellAncestorsChanged();
}

bool SceneObject::IsWithin(const SceneObject& ancestor) const {
    return this == &ancestor || (_parent && _parent->IsWithin(ancestor));
}

int SceneObject::ChildCount() const {
    return static_cast<int>(std::ranges::count_if(_children, &SceneObject::IsAlive));
}

SceneObject* SceneObject::Child(int index) const {
    for (SceneObject& child : Children()) {
        if (index-- == 0) return &child;
    }
    return nullptr;
}

SceneObject* SceneObject::FindChild(std::string_view name) const {
    for (SceneObject& child : Children()) {
        if (child.Name == name) return &child;
    }
    return nullptr;
}

SceneObject* SceneObject::FindBelow(std::string_view name) const {
    for (SceneObject& child : Children()) {
        if (child.Name == name) return &child;
        if (SceneObject* found = child.FindBelow(name)) return found;
    }
    return nullptr;
}

int SceneObject::SiblingIndex() const {
    int index = 0;
    for (const auto& sibling : _parent->_children) {
        if (sibling.get() == this) break;
        index += sibling->IsAlive();
    }
    return index;
}

void SceneObject::SetSiblingIndex(int index) {
    if (!IsAlive()) return;
    index = std::clamp(index, 0, _parent->ChildCount() - 1);
    if (index == SiblingIndex()) return;

    std::unique_ptr<SceneObject> self = Unlink();
    auto& siblings = _parent->_children;
    // The index counts the list without this object. Moving A to 2 in A B C D finds D in B C D and
    // gives B C A D. For the last place Child returns null, the search stops at the end of the
    // list, and the object is appended.
    const auto place = std::ranges::find(siblings, _parent->Child(index), &std::unique_ptr<SceneObject>::get);
    siblings.insert(place, std::move(self));
    _parent->ChildrenChanged_E.Raise();
}

Component& SceneObject::Add(std::unique_ptr<Component> component) {
    Component& added = Adopt(std::move(component));
    Wake(added);
    return added;
}

Component& SceneObject::Adopt(std::unique_ptr<Component> component) {
    if (!IsAlive()) throw DeadReference();

    component->_object = this;
    component->_transform = &_transform;
    return *_components.emplace_back(std::move(component));
}

void SceneObject::Wake(Component& component) {
    component.CreateIfDue();
    component.EnableOrDisableIfDue();
}

void SceneObject::UpdateActivity() {
    // A nested call appends from here on and shrinks the list back before it returns, so the outer
    // range stays intact. Indexes are used because the list may reallocate meanwhile.
    const std::size_t first = dueComponents.size();
    MarkActivity(dueComponents);
    const std::size_t end = dueComponents.size();

    // Hooks may switch and destroy anything, so each component asks again when its turn has come.
    for (std::size_t i = first; i < end; ++i) dueComponents[i]->CreateIfDue();
    // A second pass, so that an OnEnable finds the other components already created.
    for (std::size_t i = first; i < end; ++i) {
        dueComponents[i]->EnableOrDisableIfDue();
        dueComponents[i]->StopRoutinesIfInactive();
    }
    dueComponents.resize(first);
}

void SceneObject::MarkActivity(std::vector<Component*>& affected) {
    const bool active = _isActive && !_isBeingBuilt && !_isDoomed && (!_parent || _parent->_isActiveInHierarchy);
    // Objects below depend on this flag, so if it stays the same nothing under it changes either.
    // Switching on a child of an inactive parent ends here.
    if (active == _isActiveInHierarchy) return;

    _isActiveInHierarchy = active;
    if (active) _transform.Snap();
    for (Component& component : Components()) affected.push_back(&component);
    for (SceneObject& child : Children()) child.MarkActivity(affected);
}

void SceneObject::Doom() {
    // OnDisable comes first, while the references inside the dying object still work.
    _isDoomed = true;
    UpdateActivity();
    Kill();
}

void SceneObject::Kill() {
    _isDoomed = true;
    Die();
    for (Component& component : Components()) {
        component.EnableOrDisableIfDue();  // destroyed in the middle of a deactivation that had not reached it
        component.Kill();
    }
    for (SceneObject& child : Children()) child.Kill();
}

void SceneObject::End() {
    // Goes through the raw lists, so parts that died earlier are reached too. Dead objects refuse
    // new children and components, so the lists hold still while hooks run.
    for (const auto& component : _components) component->End();
    for (const auto& child : _children) child->End();
}

void Destroy(SceneObject& object) {
    // Doom sets the flag first, so a hook that destroys the same object again ends here.
    if (object._isDoomed) return;

    object.Doom();
    Scenes::FreeAtEndOfFrame(object);
    if (object._parent) object._parent->ChildrenChanged_E.Raise();
}

void Destroy(SceneObject& object, double afterGameSeconds) {
    // Runs without an owner, so deactivating the object does not cancel it. The Ref tells after
    // the wait whether the object is still there.
    Runner::Start(DestroyLater(&object, afterGameSeconds));
}

}  // namespace engine
