#pragma once

#include <string>
#include <vector>

#include "engine/ui/files/LayoutNode.h"

namespace engine {

/// Works the style sheet into a layout. Afterwards every node has all its attributes, classes and parts itself, and
/// no style, <Include>, `when` or inherited value is left.
class StyleExpander {
public:
    /// What is wrong is appended to `faults`, and the rest is expanded all the same.
    explicit StyleExpander(std::vector<std::string>& faults) : _faults(faults) {}

    LayoutNode Expand(const LayoutNode& source) { return Expand(source, {}, 0); }

private:
    LayoutNode Expand(const LayoutNode& source, LayoutNode inherited, int depth);
    LayoutNode Included(const LayoutNode& include);
    void ApplyStyles(std::string_view names, const LayoutNode& user, LayoutNode& node, int depth);

    std::vector<std::string>& _faults;
    int _lastId = 0;
};

}  // namespace engine
