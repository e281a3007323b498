#include "engine/ui/files/Template.h"

#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutBuilder.h"
#include "engine/ui/files/StyleExpander.h"

namespace engine {

Template Template::Load(std::string_view name) {
    return From(LayoutNode::Read("ui/" + std::string(name)));
}

Template Template::FromText(std::string_view xml, const std::string& fileName) {
    return From(LayoutNode::Parse(xml, fileName));
}

Template Template::From(const LayoutNode& source) {
    std::vector<std::string> faults;
    Template recipe;
    recipe._node = std::make_shared<LayoutNode>(StyleExpander(faults).Expand(source));
    LayoutError::ThrowIfAny(faults);
    return recipe;
}

SceneObject& Template::Instantiate(SceneObject* parent, bool isActive) const {
    return Build(parent, isActive, /*checksTemplates*/ false);
}

void Template::Check() const {
    Destroy(Build(nullptr, /*isActive*/ false, /*checksTemplates*/ true));
}

SceneObject& Template::Build(SceneObject* parent, bool isActive, bool checksTemplates) const {
    if (!_node) throw LayoutError("An empty template cannot be built.");

    const auto build = [&](SceneObject& object) {
        std::vector<std::string> faults;
        LayoutBuilder(*this, checksTemplates, faults).Build(object);
        LayoutError::ThrowIfAny(faults);
        if (!isActive) object.SetActive(false);
    };
    return parent ? parent->CreateChild("", build) : Scenes::Active().Create("", build);
}

}  // namespace engine
