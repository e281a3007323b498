#include "engine/ui/files/StyleSheet.h"

#include "engine/render/Texture.h"
#include "engine/storage/Resources.h"
#include "engine/ui/files/LayoutValues.h"

namespace engine {
namespace {

constexpr std::string_view KeyPrefix = "key-", PlainIconPrefix = "icons/";

template <class Map> auto* FindIn(const Map& map, std::string_view name) {
    const auto found = map.find(name);
    return found == map.end() ? nullptr : &found->second;
}

float NumberOf(const LayoutNode& entry, std::string_view attribute) {
    const auto number = ParseNumber<float>(entry.Value(attribute));
    if (!number) throw LayoutError(entry.Where() + " needs a number as " + std::string(attribute));
    return *number;
}

std::optional<Color> ReadChannels(std::string_view text) {
    const std::vector<std::string_view> pieces = Split(text, ',');
    if (pieces.size() != 3 && pieces.size() != 4) return std::nullopt;
    glm::vec4 channels(1);
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        if (!ReadValue(pieces[i], channels[i])) return std::nullopt;
    }
    return Color{channels.r / 255, channels.g / 255, channels.b / 255, channels.a};
}

}  // namespace

bool ReadValue(std::string_view text, PanelShadow& value) {
    const PanelShadow* shadow = StyleSheet::Current().FindShadow(text);
    value = shadow ? *shadow : PanelShadow{};
    return shadow || text == "none";
}

const StyleSheet& StyleSheet::Current() {
    static const StyleSheet sheet;
    return sheet;
}

const Gradient& StyleSheet::Colors(std::string_view name) {
    const Gradient* colors = FindIn(Current()._colors, name);
    if (!colors) throw Exception("The style sheet has no colour " + std::string(name) + ".");
    return *colors;
}

StyleSheet::StyleSheet() {
    for (const std::string& file : Resources::List("ui/Style", ".xml")) {
        for (const LayoutNode& entry : LayoutNode::Read(file).Children) Add(entry);
    }
}

void StyleSheet::Add(const LayoutNode& entry) {
    const auto enter = [&entry](auto& map, auto value) {
        if (!map.emplace(entry.Value("name"), std::move(value)).second)
            throw LayoutError(entry.Where() + " comes twice");
    };

    if (entry.Tag == "Font") {
        _fonts.Add(std::string(entry.Value("text")), std::string(entry.Value("strong")),
                   entry.Find("thicken") ? NumberOf(entry, "thicken") : 0);
    } else if (entry.Tag == "Color") {
        enter(_colors, ColorsOf(entry, "value"));
    } else if (entry.Tag == "Type") {
        TextFormat type{.Size = 0};  // one without a size only colours the text that it stands in
        if (entry.Find("size")) type = {NumberOf(entry, "size"), NumberOf(entry, "line")};
        if (entry.Value("weight") == "strong") type.Weight = FontWeight::Strong;
        if (entry.Find("color")) type.Colors = ColorsOf(entry, "color");
        type.IsStruck = entry.Value("struck") == "true";
        enter(_types, type);
    } else if (entry.Tag == "Shadow") {
        const Color shade = _colors.at("shadow").Top.WithAlpha(NumberOf(entry, "opacity"));
        enter(_shadows, PanelShadow{NumberOf(entry, "down"), NumberOf(entry, "blur"), shade});
    } else if (entry.Tag == "Picture") {
        enter(_pictures, entry);
    } else if (entry.Tag == "Style") {
        enter(_styles, entry);
    } else if (entry.Tag == "Animator") {
        enter(_animators, entry);
    } else {
        throw LayoutError(entry.Where() + " does not belong in the style sheet");
    }
}

Gradient StyleSheet::ColorsOf(const LayoutNode& entry, std::string_view attribute) const {
    const auto colors = FindColors(entry.Value(attribute));
    if (!colors) throw LayoutError(entry.Where() + " needs a colour as " + std::string(attribute));
    return *colors;
}

std::optional<Gradient> StyleSheet::FindOneColor(std::string_view word) const {
    if (const Gradient* named = FindIn(_colors, word)) return *named;
    return word.starts_with('#') ? Color::Parse(word) : ReadChannels(word);
}

std::optional<Gradient> StyleSheet::FindColors(std::string_view name) const {
    const std::vector<std::string_view> words = Words(name);
    if (words.empty() || words.size() > 2) return std::nullopt;
    const auto top = FindOneColor(words.front()), bottom = FindOneColor(words.back());
    return top && bottom ? std::optional(Gradient(top->Top, bottom->Bottom)) : std::nullopt;
}

std::optional<TextFormat> StyleSheet::WithStyle(std::string_view name, TextFormat format) const {
    const TextFormat* type = FindIn(_types, name);
    if (!type) return std::nullopt;
    if (type->Size > 0) {
        format.Size = type->Size;
        format.LineHeight = type->LineHeight;
        format.Weight = type->Weight;
    }
    format.IsStruck = type->IsStruck;
    if (type->Colors) format.Colors = type->Colors;
    return format;
}

std::optional<TextFormat> StyleSheet::WithPicture(std::string_view name, TextFormat format) const {
    if (!FindSprite(name).Icon) return std::nullopt;
    format.Picture = name;
    return format;
}

const PanelShadow* StyleSheet::FindShadow(std::string_view name) const {
    return FindIn(_shadows, name);
}

const LayoutNode* StyleSheet::FindStyle(std::string_view name) const {
    return FindIn(_styles, name);
}

const LayoutNode* StyleSheet::FindAnimator(std::string_view name) const {
    return FindIn(_animators, name);
}

const Contours* StyleSheet::FindIcon(std::string_view name) const {
    if (const Contours* known = FindIn(_icons, name)) return known;
    const auto file = Resources::Load<Resources::Text>("ui/icons/" + std::string(name), ".svg");
    return file ? &_icons.emplace(name, Contours::FromSvg(*file)).first->second : nullptr;
}

UiSprite StyleSheet::FindSprite(std::string_view name) const {
    UiSprite sprite;
    if (const LayoutNode* picture = FindIn(_pictures, name)) {
        sprite.Icon = FindIcon(picture->Value("icon"));
        sprite.Colors = FindColors(picture->Value("color"));
    } else if (name.starts_with(KeyPrefix)) {
        sprite.Icon = FindIcon("key");
        sprite.Caption = name.substr(KeyPrefix.size());
    } else {
        sprite.Icon = FindIcon(name.substr(name.starts_with(PlainIconPrefix) ? PlainIconPrefix.size() : 0));
    }
    if (!sprite.Icon) sprite = UiSprite(Texture::Load(name));
    if (sprite) sprite.Name = name;
    return sprite;
}

}  // namespace engine
