#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/text/TextFormat.h"

namespace engine {

/// What the names in tags mean. A name that is not known leaves its tag standing as it was typed.
class MarkupNames {
public:
    virtual ~MarkupNames() = default;

    virtual std::optional<Gradient> FindColors(std::string_view name) const = 0;
    /// `format` with the style of this name laid over it.
    virtual std::optional<TextFormat> WithStyle(std::string_view name, TextFormat format) const = 0;
    /// `format` changed so that it draws the picture of this name.
    virtual std::optional<TextFormat> WithPicture(std::string_view name, TextFormat format) const = 0;
};

/// Reads <b>, <i>, <color=...>, <style=...>, their closing tags, and <sprite name=...>. Never fails.
FormattedText ReadMarkup(std::string_view text, const TextFormat& base, const MarkupNames& names);

/// Takes every character as it stands.
FormattedText ReadLiterally(std::string_view text, const TextFormat& format);

/// Somebody else's text, made harmless: without control and direction characters, and with no "<" that opens a tag.
std::string WithoutMarkup(std::string_view text);

}  // namespace engine
