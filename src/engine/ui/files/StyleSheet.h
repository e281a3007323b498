#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/text/Markup.h"
#include "engine/ui/draw/UiSprite.h"
#include "engine/ui/files/LayoutNode.h"

namespace engine {

/// The soft dark behind a panel. Lengths are canvas units.
struct PanelShadow {
    float Down = 0;
    float Blur = 0;  // the whole soft width: two standard deviations
    Color Shade = Color::Clear;
};

/// A shadow of the style sheet by its name, or "none".
bool ReadValue(std::string_view text, PanelShadow& value);

/// How the interface looks: all files of assets/ui/Style, read once. What has no such name is none.
class StyleSheet : public MarkupNames {
public:
    static const StyleSheet& Current();

    /// For code that colours something: `label.SetColor(StyleSheet::Colors("gain"))`. Throws for an unknown name.
    static const Gradient& Colors(std::string_view name);

    const FontChain& Fonts() const { return _fonts; }

    /// Also reads colours that are written out: "r,g,b[,opacity]" or "#RRGGBB[AA]", one or two.
    std::optional<Gradient> FindColors(std::string_view name) const override;
    std::optional<TextFormat> WithStyle(std::string_view name, TextFormat format) const override;
    std::optional<TextFormat> WithPicture(std::string_view name, TextFormat format) const override;

    const PanelShadow* FindShadow(std::string_view name) const;
    const LayoutNode* FindStyle(std::string_view name) const;
    const LayoutNode* FindAnimator(std::string_view name) const;

    /// See UiSprite::Named.
    UiSprite FindSprite(std::string_view name) const;

private:
    template <class T> using Named = std::map<std::string, T, std::less<>>;

    StyleSheet();

    void Add(const LayoutNode& entry);
    Gradient ColorsOf(const LayoutNode& entry, std::string_view attribute) const;
    std::optional<Gradient> FindOneColor(std::string_view word) const;
    const Contours* FindIcon(std::string_view name) const;

    FontChain _fonts;
    Named<Gradient> _colors;
    Named<TextFormat> _types;
    Named<PanelShadow> _shadows;
    Named<LayoutNode> _pictures, _styles, _animators;
    mutable Named<Contours> _icons;  // each is read when it is first asked for
};

}  // namespace engine
