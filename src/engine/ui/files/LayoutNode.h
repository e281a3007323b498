#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Exception.h"

namespace engine {

/// One element of a layout file or of the style sheet.
struct LayoutNode {
    struct Attribute {
        std::string Name, Value;
    };

    std::string Tag;
    std::vector<Attribute> Attributes;
    std::vector<LayoutNode> Children;
    std::string File;
    int Line = 0;

    /// Set when the styles are worked in. The parts that a style brings belong to the node that uses it, and no other
    /// node finds them by name.
    int Id = 0;
    int PartOf = 0;

    /// Reads the resource of this name. Throws when it is missing or broken.
    static LayoutNode Read(const std::string& resource);
    static LayoutNode Parse(std::string_view text, const std::string& file);

    const std::string* Find(std::string_view name) const;
    /// Empty when there is no such attribute.
    std::string_view Value(std::string_view name) const;
    void Set(std::string_view name, std::string_view value);
    void Remove(std::string_view name);

    bool IsTemplate() const { return Value("template") == "true"; }

    /// For reports: `ui/Shop:12: <Button name="_buy">`.
    std::string Where() const;
};

/// All that is wrong with a layout, one fault a line.
class LayoutError : public Exception {
public:
    using Exception::Exception;

    static void ThrowIfAny(const std::vector<std::string>& faults);
};

}  // namespace engine
