#include "engine/ui/files/StyleExpander.h"

#include <algorithm>
#include <iterator>

#include "engine/ui/files/LayoutValues.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {
namespace {

/// Deeper than this, a style or a file must be using itself.
constexpr int MaxDepth = 40;

bool Lists(const LayoutNode& node, std::string_view attribute, std::string_view word) {
    const auto words = Words(node.Value(attribute));
    return std::ranges::find(words, word) != words.end();
}

/// Later attributes replace earlier ones, except for the two lists, which grow.
void Overlay(const LayoutNode& source, LayoutNode& node) {
    // A short form replaces what a style has spelt out.
    if (source.Find("size")) {
        for (const char* name : {"width", "height"}) node.Remove(name);
    }
    if (source.Find("inset")) {
        for (const char* name : {"left", "right", "top", "bottom"}) node.Remove(name);
    }

    for (const auto& [name, value] : source.Attributes) {
        if (name == "class" || name == "takes") {
            for (const std::string_view word : Words(value)) {
                if (!Lists(node, name, word)) node.Set(name, std::string(node.Value(name)) + " " + std::string(word));
            }
        } else if (name != "style") {
            node.Set(name, value);
        }
    }
}

bool IsSlot(const LayoutNode& node) {
    return node.Tag == "Content";
}

bool HasSlot(const std::vector<LayoutNode>& nodes) {
    return std::ranges::any_of(nodes, [](const LayoutNode& node) { return IsSlot(node) || HasSlot(node.Children); });
}

/// Puts `content` in the place of <Content/>, wherever that stands; without one, at the end.
void FillSlot(std::vector<LayoutNode>& parts, std::vector<LayoutNode> content) {
    auto place = std::ranges::find_if(parts, IsSlot);
    if (place != parts.end()) {
        place = parts.erase(place);
    } else if (const auto holder = std::ranges::find_if(parts, HasSlot, &LayoutNode::Children); holder != parts.end()) {
        return FillSlot(holder->Children, std::move(content));
    }
    parts.insert(place, std::make_move_iterator(content.begin()), std::make_move_iterator(content.end()));
}

/// Makes the parts the node's own and hands them what it takes. A "$name" that was not given drops its attribute.
void Adopt(std::vector<LayoutNode>& parts, const LayoutNode& node) {
    for (LayoutNode& part : parts) {
        part.PartOf = node.PartOf ? node.PartOf : node.Id;
        part.File = node.File;
        part.Line = node.Line;
        std::erase_if(part.Attributes, [&node](const LayoutNode::Attribute& attribute) {
            return attribute.Value.starts_with('$') && !node.Find(attribute.Value.substr(1));
        });
        for (auto& [name, value] : part.Attributes) {
            if (value.starts_with('$')) value = node.Value(value.substr(1));
        }
        Adopt(part.Children, node);
    }
}

void DropWhatItTakes(LayoutNode& node) {
    const std::string taken(node.Value("takes"));
    for (const std::string_view name : Words(taken)) node.Remove(name);
    node.Remove("takes");
}

/// when="a b" is short for: active in these states of the control, and only in them.
void SpellOutWhen(LayoutNode& node) {
    const std::string states(node.Value("when"));
    if (states.empty()) return;
    node.Remove("when");
    node.Set("active", "false");
    for (const std::string_view state : Words(states)) node.Set(std::string(state) + ".active", "true");
}

bool IsInk(std::string_view name) {
    return name == "ink" || name.ends_with(".ink");
}

/// Font, alignment and ink hold for all texts below a node; the ink also for icons.
void Inherit(LayoutNode& inherited, LayoutNode& node) {
    if (node.Find("ink"))
        std::erase_if(inherited.Attributes, [](const auto& attribute) { return IsInk(attribute.Name); });
    std::erase_if(node.Attributes, [&inherited](const LayoutNode::Attribute& attribute) {
        const bool isPassedOn = IsInk(attribute.Name) || attribute.Name == "font" || attribute.Name == "text-align";
        if (isPassedOn) inherited.Set(attribute.Name, attribute.Value);
        return isPassedOn;
    });

    const bool isText = Lists(node, "class", "Text");
    const bool takesInk = (isText || node.Value("inked") == "true") && !node.Find("color");
    node.Remove("inked");
    for (const auto& [name, value] : inherited.Attributes) {
        if (!IsInk(name)) {
            if (isText) node.Set(name, value);
        } else if (takesInk) {
            node.Set(name.substr(0, name.size() - std::string_view("ink").size()) + "color", value);
        }
    }
}

}  // namespace

LayoutNode StyleExpander::Expand(const LayoutNode& source, LayoutNode inherited, int depth) {
    if (depth > MaxDepth) throw LayoutError(source.Where() + " contains itself");
    if (source.Tag == "Include") return Expand(Included(source), std::move(inherited), depth + 1);

    LayoutNode node{
        .Tag = source.Tag, .File = source.File, .Line = source.Line, .Id = ++_lastId, .PartOf = source.PartOf};
    ApplyStyles(source.Tag, source, node, 0);
    ApplyStyles(source.Value("style"), source, node, 0);
    Overlay(source, node);

    Adopt(node.Children, node);
    DropWhatItTakes(node);
    FillSlot(node.Children, source.Children);
    SpellOutWhen(node);
    Inherit(inherited, node);
    for (LayoutNode& child : node.Children) child = Expand(child, inherited, depth + 1);
    return node;
}

LayoutNode StyleExpander::Included(const LayoutNode& include) {
    LayoutNode root = LayoutNode::Read("ui/" + std::string(include.Value("file")));
    Overlay(include, root);
    root.Remove("file");
    root.Remove("piece");
    root.Set("style", std::string(root.Value("style")) + " " + std::string(include.Value("style")));
    root.Children.insert(root.Children.end(), include.Children.begin(), include.Children.end());
    return root;
}

void StyleExpander::ApplyStyles(std::string_view names, const LayoutNode& user, LayoutNode& node, int depth) {
    for (const std::string_view name : Words(names)) {
        const LayoutNode* style = StyleSheet::Current().FindStyle(name);
        if (!style) {
            _faults.push_back(user.Where() + ": there is no style " + std::string(name));
            continue;
        }
        if (depth > MaxDepth) throw LayoutError(style->Where() + " builds on itself");

        ApplyStyles(style->Value("style"), *style, node, depth + 1);
        Overlay(*style, node);
        node.Remove("name");
        if (style->Children.empty()) continue;
        std::vector<LayoutNode> parts = style->Children;
        if (!HasSlot(parts)) parts.push_back({.Tag = "Content"});
        FillSlot(node.Children, std::move(parts));
    }
}

}  // namespace engine
