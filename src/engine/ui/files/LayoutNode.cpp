#include "engine/ui/files/LayoutNode.h"

#include <algorithm>

#include "engine/formats/Xml.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

LayoutNode Converted(const Xml& element, const std::string& file) {
    LayoutNode node{.Tag = element.Name, .File = file, .Line = element.Line};
    for (const auto& [name, value] : element.Attributes) node.Attributes.push_back({name, value});
    for (const Xml& child : element.Children) {
        if (child.IsComment()) continue;
        if (!child.IsElement()) throw LayoutError(node.Where() + " holds loose text; a label takes key or text");
        node.Children.push_back(Converted(child, file));
    }
    return node;
}

}  // namespace

LayoutNode LayoutNode::Read(const std::string& resource) {
    const auto text = Resources::Load<Resources::Text>(resource, ".xml");
    if (!text) throw LayoutError(resource + ": there is no such file");
    return Parse(*text, resource);
}

LayoutNode LayoutNode::Parse(std::string_view text, const std::string& file) {
    try {
        return Converted(Xml::Parse(text), file);
    } catch (const XmlError& fault) {
        throw LayoutError(file + ": " + fault.what());
    }
}

const std::string* LayoutNode::Find(std::string_view name) const {
    const auto found = std::ranges::find(Attributes, name, &Attribute::Name);
    return found == Attributes.end() ? nullptr : &found->Value;
}

std::string_view LayoutNode::Value(std::string_view name) const {
    const std::string* value = Find(name);
    return value ? std::string_view(*value) : std::string_view();
}

void LayoutNode::Set(std::string_view name, std::string_view value) {
    Attribute attribute{std::string(name), std::string(value)};
    Remove(attribute.Name);
    Attributes.push_back(std::move(attribute));
}

void LayoutNode::Remove(std::string_view name) {
    std::erase_if(Attributes, [name](const Attribute& attribute) { return attribute.Name == name; });
}

std::string LayoutNode::Where() const {
    const std::string* name = Find("name");
    return File + ":" + std::to_string(Line) + ": <" + Tag + (name ? " name=\"" + *name + "\">" : ">");
}

void LayoutError::ThrowIfAny(const std::vector<std::string>& faults) {
    if (faults.empty()) return;
    std::string report;
    for (const std::string& fault : faults) report += (report.empty() ? "" : "\n") + fault;
    throw LayoutError(report);
}

}  // namespace engine
