#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace engine {

class XmlError : public Exception {
public:
    XmlError(std::string_view problem, int line, int position);

    int Line;
    int Position;
};

/// A node of an XML document, with everything below it. A document is its root element.
struct Xml {
    enum class Kinds { Element, Text, Comment };

    Kinds Kind = Kinds::Element;
    std::string Name;   // the element's name
    std::string Value;  // of a text or a comment; entities and character data are resolved
    OrderedMap<std::string, std::string> Attributes;
    std::vector<Xml> Children;  // without the white space between elements
    int Line = 0;               // where it was read, for messages

    /// The text is UTF-8, whatever its declaration says. Throws XmlError.
    static Xml Parse(std::string_view text);
    /// For a text that Parse refuses: the root with those of its children that stand whole before the error.
    static Xml Salvage(std::string_view text);

    /// An indented document whose declaration names `declaredEncoding`; the text itself is always UTF-8.
    std::string ToString(std::string_view declaredEncoding = "utf-8") const;

    bool IsElement() const { return Kind == Kinds::Element; }
    bool IsComment() const { return Kind == Kinds::Comment; }

    std::optional<std::string_view> Attribute(std::string_view name) const;

    /// The first child element of that name, or none.
    const Xml* Child(std::string_view name) const;

    /// All texts below this node, joined.
    std::string InnerText() const;

    Xml& AddElement(std::string_view name);
    void AddText(std::string text);
};

/// A record or a list as a document: one element for each field, and for each row of a list one named after the row's
/// type. The root of a list is "ArrayOf" and that name. A type can choose its name with `static constexpr auto
/// XmlName`.
template <class T> Xml ToXml(const T& value);

/// Reads a document of ToXml over `value`. Unknown elements are skipped, missing ones change nothing. Throws XmlError
/// for a value that does not fit and for the root of another type.
template <class T> void ReadXml(const Xml& root, T& value);

template <class T> T FromXml(const Xml& root) {
    auto value = T();
    ReadXml(root, value);
    return value;
}

namespace detail {

std::string XmlClassName(const std::type_info& type);
std::string XmlListName(std::string rowName);
[[noreturn]] void ThrowMisfit(const Xml& element);

inline constexpr std::string_view AxisNames[] = {"x", "y", "z", "w"};

template <class T>
concept XmlLeaf = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::same_as<T, std::string>;

template <class T> std::string XmlTypeName() {
    if constexpr (requires { T::XmlName; })
        return std::string(T::XmlName);
    else if constexpr (std::same_as<T, std::string>)
        return "string";
    else if constexpr (PointerField<T>)
        return XmlTypeName<typename T::element_type>();
    else if constexpr (OptionalField<T>)
        return XmlTypeName<typename T::value_type>();
    else if constexpr (VectorField<T>)
        return Format("Vector{0}", T::length());
    else if constexpr (MapField<T>)
        return "ArrayOfEntry";
    else if constexpr (!Described<T> && (ListField<T> || ArrayField<T>))
        return XmlListName(XmlTypeName<typename T::value_type>());
    else
        return XmlClassName(typeid(T));
}

template <class T> void AddXml(Xml& parent, std::string_view name, const T& value);
template <class T> void ReadElement(const Xml& element, T& value);

template <class T> void FillElement(Xml& element, const T& value) {
    if constexpr (std::same_as<T, bool>) {
        element.AddText(value ? "true" : "false");
    } else if constexpr (XmlLeaf<T>) {
        element.AddText(ToText(value));
    } else if constexpr (Described<T>) {
        ForEachField(value,
                     [&](std::string_view name, const auto& member, FieldOptions) { AddXml(element, name, member); });
    } else if constexpr (VectorField<T>) {
        for (int i = 0; i < T::length(); ++i) AddXml(element, AxisNames[i], value[i]);
    } else if constexpr (MapField<T>) {
        for (const auto& [key, item] : value) {
            Xml& entry = element.AddElement("Entry");
            AddXml(entry, "Key", key);
            AddXml(entry, "Value", item);
        }
    } else {
        const std::string rowName = XmlTypeName<typename T::value_type>();
        for (const auto& row : value) AddXml(element, rowName, row);
    }
}

template <class T> void AddXml(Xml& parent, std::string_view name, const T& value) {
    if constexpr (OptionalField<T> || PointerField<T>) {
        if (value) AddXml(parent, name, *value);
    } else {
        FillElement(parent.AddElement(name), value);
    }
}

template <class T> std::optional<T> ParseLeaf(const std::string& text) {
    if constexpr (std::same_as<T, std::string>) {
        return text;
    } else if constexpr (std::same_as<T, bool>) {
        if (EqualsIgnoringCase(Trim(text), "true") || Trim(text) == "1") return true;
        if (EqualsIgnoringCase(Trim(text), "false") || Trim(text) == "0") return false;
        return std::nullopt;
    } else if constexpr (NamedEnum<T>) {
        return ParseEnum<T>(text);
    } else if constexpr (std::is_enum_v<T>) {
        const auto number = ParseNumber<std::int64_t>(text);
        return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
    } else {
        return ParseNumber<T>(text);
    }
}

template <class T> bool ReadChild(const Xml& parent, std::string_view name, T& value) {
    const Xml* child = parent.Child(name);
    if (child) ReadElement(*child, value);
    return child != nullptr;
}

template <class T> void ReadRows(const Xml& element, T& rows) {
    if constexpr (!ArrayField<T>) rows.clear();

    std::string rowName = "Entry";
    if constexpr (!MapField<T>) rowName = XmlTypeName<typename T::value_type>();

    [[maybe_unused]] std::size_t index = 0;
    for (const Xml& child : element.Children) {
        if (child.Name != rowName) continue;

        if constexpr (MapField<T>) {
            auto key = typename T::key_type();
            if (ReadChild(child, "Key", key)) ReadChild(child, "Value", rows[key]);
        } else if constexpr (ArrayField<T>) {
            if (index < rows.size()) ReadElement(child, rows[index++]);
        } else {
            auto row = typename T::value_type();
            ReadElement(child, row);
            rows.insert(rows.end(), std::move(row));
        }
    }
}

template <class T> void ReadElement(const Xml& element, T& value) {
    if constexpr (XmlLeaf<T>) {
        std::optional<T> read = ParseLeaf<T>(element.InnerText());
        if (!read) ThrowMisfit(element);
        value = std::move(*read);
    } else if constexpr (Described<T>) {
        ForEachField(
            value, [&](std::string_view name, auto& member, FieldOptions) { return ReadChild(element, name, member); });
        if constexpr (requires { value.OnDeserialized(); }) value.OnDeserialized();
    } else if constexpr (OptionalField<T>) {
        ReadElement(element, value.emplace());
    } else if constexpr (PointerField<T>) {
        value.reset(new typename T::element_type());
        ReadElement(element, *value);
    } else if constexpr (VectorField<T>) {
        for (int i = 0; i < T::length(); ++i) ReadChild(element, AxisNames[i], value[i]);
    } else {
        ReadRows(element, value);
    }
}

}  // namespace detail

template <class T> Xml ToXml(const T& value) {
    Xml root{.Name = detail::XmlTypeName<T>(),
             .Attributes = {{"xmlns:xsd", "http://www.w3.org/2001/XMLSchema"},
                            {"xmlns:xsi", "http://www.w3.org/2001/XMLSchema-instance"}}};
    detail::FillElement(root, value);
    return root;
}

template <class T> void ReadXml(const Xml& root, T& value) {
    if (root.Name != detail::XmlTypeName<T>()) detail::ThrowMisfit(root);
    detail::ReadElement(root, value);
}

}  // namespace engine
