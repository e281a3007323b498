/*
 * Turns UTF-8 text into the engine's own node tree and back, with pugixml doing the parsing and
 * printing. Reading goes through one Reader per call: it indexes the line starts, lets the library
 * build its tree, then copies that into nodes that own their strings and know their line, so the
 * library's document can go. Writing takes the opposite path and rebuilds a library tree from the
 * nodes. The remaining functions look up and add nodes, and make the element names that the
 * templates in the header write and compare.
 */
#include "engine/formats/Xml.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <pugixml.hpp>
#include <sstream>

namespace engine {
namespace {

/// Turns the library's tree into ours and knows the line of every place in the text.
class Reader {
public:
    explicit Reader(std::string_view text) : _text(text) {
        // Notes the offset after each newline: "a\nb" gives the starts 0 and 2. The text itself is
        // not copied, so it must outlive the reader.
        for (std::size_t i = 0; i < text.size(); ++i)
            if (text[i] == '\n') _lineStarts.push_back(i + 1);
    }

    Xml Root() const {
        pugi::xml_document document;
        if (const pugi::xml_parse_result result = Load(document, _text); !result) {
            Fail(result.description(), result.offset);
        }
        return Converted(document.document_element(), 0);
    }

    // A text without errors gives the same tree as Root. Too much depth or too many attributes
    // still throw, except inside the fragment, which is never converted.
    Xml SalvagedRoot() const {
        pugi::xml_document document;
        const pugi::xml_parse_result result = Load(document, _text);

        // The library keeps all that it has begun to read, so only the last child can be a fragment.
        pugi::xml_node root = document.document_element();
        const bool isCut = !result && !IsWhole(root.last_child(), result.offset);
        return Converted(root, 0, /*fragment*/ isCut ? root.last_child() : pugi::xml_node());
    }

private:
    static pugi::xml_parse_result Load(pugi::xml_document& document, std::string_view text) {
        // White space alone is kept only where it is an element's whole content, as in <a> </a>;
        // between elements it is dropped.
        constexpr unsigned Options = pugi::parse_default | pugi::parse_comments | pugi::parse_ws_pcdata_single;
        return document.load_buffer(text.data(), text.size(), Options, pugi::encoding_utf8);
    }

    bool IsWhole(pugi::xml_node node, std::ptrdiff_t errorOffset) const {
        if (node.type() != pugi::node_element) return false;

        // The node's offset is that of its name, so one less takes in the '<'. The piece up to the
        // last '>' before the error must parse alone: in <r><a>1</a><b>2 the last child gives just
        // <b>, which fails, so b is cut.
        const std::string_view read = _text.substr(0, errorOffset + 1).substr(node.offset_debug() - 1);
        pugi::xml_document alone;
        return Load(alone, read.substr(0, read.rfind('>') + 1));
    }

    /// Nodes are converted and freed by recursion: a hostile text must not overflow the stack.
    static constexpr int MaxDepth = 256;
    /// Every attribute is compared with all before it.
    static constexpr int MaxAttributes = 256;

    int LineAt(std::ptrdiff_t offset) const {
        return static_cast<int>(std::ranges::upper_bound(_lineStarts, std::max<std::ptrdiff_t>(offset, 0)) -
                                _lineStarts.begin());
    }

    [[noreturn]] void Fail(std::string_view problem, std::ptrdiff_t offset) const {
        const int line = LineAt(offset);
        throw XmlError(problem, line, static_cast<int>(offset - _lineStarts[line - 1]) + 1);
    }

    /// The fragment is passed over and not removed, which the library would do by recursion.
    Xml Converted(pugi::xml_node node, int depth, pugi::xml_node fragment = {}) const {
        // The root has depth 0, so 257 levels pass, texts and comments included.
        if (depth > MaxDepth) Fail("Nested too deeply", node.offset_debug());
        if (std::distance(node.attributes_begin(), node.attributes_end()) > MaxAttributes)
            Fail("Too many attributes", node.offset_debug());

        Xml xml{.Name = node.name(), .Value = node.value(), .Line = LineAt(node.offset_debug())};
        // Character data sections become plain texts too, so ToString writes them back escaped.
        if (node.type() != pugi::node_element)
            xml.Kind = node.type() == pugi::node_comment ? Xml::Kinds::Comment : Xml::Kinds::Text;
        for (const pugi::xml_attribute attribute : node.attributes())
            xml.Attributes[attribute.name()] = attribute.value();
        for (const pugi::xml_node child : node) {
            if (child != fragment) xml.Children.push_back(Converted(child, depth + 1));
        }
        return xml;
    }

    std::string_view _text;
    std::vector<std::ptrdiff_t> _lineStarts{0};
};

void AppendTo(pugi::xml_node parent, const Xml& xml) {
    if (!xml.IsElement()) {
        parent.append_child(xml.IsComment() ? pugi::node_comment : pugi::node_pcdata).set_value(xml.Value.c_str());
        return;
    }
    pugi::xml_node element = parent.append_child(xml.Name.c_str());
    for (const auto& [name, value] : xml.Attributes) element.append_attribute(name.c_str()) = value.c_str();
    for (const Xml& child : xml.Children) AppendTo(element, child);
}

}  // namespace

XmlError::XmlError(std::string_view problem, int line, int position)
    : Exception(Format("XML: {0} (line {1}, position {2})", problem, line, position)), Line(line), Position(position) {}

Xml Xml::Parse(std::string_view text) {
    return Reader(text).Root();
}

Xml Xml::Salvage(std::string_view text) {
    return Reader(text).SalvagedRoot();
}

std::string Xml::ToString(std::string_view declaredEncoding) const {
    pugi::xml_document document;
    AppendTo(document, *this);

    std::ostringstream text;
    // Written by hand because the declared name may differ from the real encoding; the flag below
    // keeps the library from adding a second declaration.
    text << Format("<?xml version=\"1.0\" encoding=\"{0}\"?>\n", declaredEncoding);
    document.save(text, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
    return std::move(text).str();
}

// The view points into this node and lasts only as long as the attribute stays unchanged. An empty
// value is still a value, unlike a missing one.
std::optional<std::string_view> Xml::Attribute(std::string_view name) const {
    const auto found = Attributes.find(name);
    if (found == Attributes.end()) return std::nullopt;
    return found->second;
}

const Xml* Xml::Child(std::string_view name) const {
    const auto found = std::ranges::find(Children, name, &Xml::Name);
    return found == Children.end() ? nullptr : &*found;
}

std::string Xml::InnerText() const {
    // Comments add nothing: <a>1<!--x--><b>2</b></a> gives "12".
    std::string text = Kind == Kinds::Text ? Value : "";
    for (const Xml& child : Children) text += child.InnerText();
    return text;
}

Xml& Xml::AddElement(std::string_view name) {
    // The reference holds only until the next child is added here, which may move the whole
    // vector, so fill the element first.
    return Children.emplace_back(Xml{.Name = std::string(name)});
}

void Xml::AddText(std::string text) {
    // An empty string leaves the element without children, and InnerText reads that back as "".
    if (!text.empty()) Children.push_back({.Kind = Kinds::Text, .Value = std::move(text)});
}

std::string detail::XmlClassName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> fullName(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string_view rest = fullName ? fullName.get() : type.name();
    // Template arguments go first, so that their colons cannot mislead the search for the last
    // one: a::List<b::Item> gives List. Without a colon, npos + 1 wraps to 0 and the whole name
    // stays.
    const std::string_view name = TakeUntil(rest, '<');
    return ReplaceAll(name.substr(name.rfind(':') + 1), " ", "_");
}

std::string detail::XmlListName(std::string rowName) {
    // The name must not be empty. "int" gives "ArrayOfInt", and a list of such lists
    // "ArrayOfArrayOfInt".
    rowName.front() = static_cast<char>(std::toupper(static_cast<unsigned char>(rowName.front())));
    return "ArrayOf" + rowName;
}

void detail::ThrowMisfit(const Xml& element) {
    // Nodes remember only their line, hence the fixed position.
    throw XmlError(Format("<{0}> is not what was expected", element.Name), element.Line, 1);
}

}  // namespace engine
