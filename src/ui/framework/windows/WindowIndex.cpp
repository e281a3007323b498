#include "ui/framework/windows/WindowIndex.h"

#include <algorithm>

#include "engine/ui/files/LayoutNode.h"
#include "engine/ui/files/LayoutValues.h"

namespace UI {
namespace {

WindowIndex::Entry ReadEntry(const engine::LayoutNode& line) {
    WindowIndex::Entry entry;
    for (const auto& [name, value] : line.Attributes) {
        const bool isRead = name == "name"     ? engine::ReadValue(value, entry.Name)
                            : name == "layout" ? engine::ReadValue(value, entry.Layout)
                            : name == "type"   ? engine::ReadValue(value, entry.Type)
                                               : name == "layer" && engine::ReadValue(value, entry.Layer);
        if (!isRead) throw engine::LayoutError(line.Where() + " cannot have " + name + "=\"" + value + "\"");
    }
    if (entry.Layout.empty()) throw engine::LayoutError(line.Where() + " names no layout");
    if (entry.Name.empty()) entry.Name = entry.Layout.substr(entry.Layout.rfind('/') + 1);
    return entry;
}

}  // namespace

WindowIndex WindowIndex::Load() {
    return From(engine::LayoutNode::Read("ui/Windows"));
}

WindowIndex WindowIndex::From(const engine::LayoutNode& file) {
    WindowIndex index;
    for (const engine::LayoutNode& line : file.Children) {
        std::vector<Entry>* list = line.Tag == "Window"    ? &index.Windows
                                   : line.Tag == "Screen"  ? &index.Screens
                                   : line.Tag == "Fixture" ? &index.Fixtures
                                                           : nullptr;
        if (!list) throw engine::LayoutError(line.Where() + " is no Window, Screen or Fixture");

        Entry entry = ReadEntry(line);
        if (std::ranges::count(*list, entry.Name, &Entry::Name) > 0) {
            throw engine::LayoutError(line.Where() + ": the name " + entry.Name + " comes twice");
        }
        list->push_back(std::move(entry));
    }
    return index;
}

}  // namespace UI
