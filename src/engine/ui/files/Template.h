#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutNode.h"

namespace engine {

struct LayoutClassInfo;

/// A recipe for objects of the interface: a whole layout file, or a node of one that says template="true".
class Template {
public:
    Template() = default;

    /// assets/ui/NAME.xml. Throws a LayoutError that names all that is wrong with its styles.
    static Template Load(std::string_view name);
    static Template FromText(std::string_view xml, const std::string& fileName = "(text)");

    explicit operator bool() const { return _node != nullptr; }

    /// Builds one under `parent`, or at the top of the active scene. It is complete and bound before any hook runs.
    /// Throws a LayoutError that names every missing field and everything unknown, and leaves nothing behind.
    SceneObject& Instantiate(SceneObject* parent = nullptr, bool isActive = true) const;

    template <class T> T& Instantiate(SceneObject* parent = nullptr, bool isActive = true) const {
        SceneObject& object = Instantiate(parent, isActive);
        if (T* component = object.Get<T>()) return *component;
        Destroy(object);
        throw LayoutError(_node->Where() + " lacks the component that was asked for");
    }

    /// Throws what building it, or any template in it, would throw. No hook runs.
    void Check() const;

private:
    friend class LayoutBuilder;

    /// A component round the template whose handlers its instances may name.
    struct Listener {
        Ref<engine::Component> Component;
        const LayoutClassInfo* Class;
    };

    static Template From(const LayoutNode& source);
    SceneObject& Build(SceneObject* parent, bool isActive, bool checksTemplates) const;

    std::shared_ptr<const LayoutNode> _node;
    std::vector<Listener> _listeners;  // the nearest first
};

}  // namespace engine
