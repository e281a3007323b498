#include "engine/text/Markup.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/text/Characters.h"

namespace engine {
namespace {

constexpr std::u32string_view PicturePlaceholder = U"\uFFFC";

std::u32string Shown(std::string_view text) {
    std::u32string characters = Utf8::Decode(text);
    std::ranges::replace(characters, LiteralLessThan, U'<');
    return characters;
}

std::string_view Unquoted(std::string_view value) {
    while (!value.empty() && (value.back() == '/' || value.back() == ' ')) value.remove_suffix(1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') return value.substr(1, value.size() - 2);
    return value;
}

class MarkupReader {
public:
    MarkupReader(const TextFormat& base, const MarkupNames& names) : _base(base), _format(base), _names(names) {}

    FormattedText Read(std::string_view text) && {
        while (!text.empty()) {
            const auto close = text.find('>');
            if (text.front() == '<' && close != text.npos && TakeTag(text.substr(1, close - 1))) {
                text.remove_prefix(close + 1);
                continue;
            }
            const std::string_view plain = text.substr(0, text.find('<', 1));
            _result.Append(Shown(plain), _format);
            text.remove_prefix(plain.size());
        }
        return std::move(_result);
    }

private:
    struct Tag {
        std::string_view Name, Value;
    };

    bool TakeTag(std::string_view inside) {
        if (inside.starts_with('/')) return Close(inside.substr(1));

        const auto equals = inside.find('=');
        const Tag tag{inside.substr(0, equals), equals == inside.npos ? "" : Unquoted(inside.substr(equals + 1))};
        if (tag.Name == "sprite name") {
            const auto picture = _names.WithPicture(tag.Value, _format);
            if (picture) _result.Append(PicturePlaceholder, *picture);
            return picture.has_value();
        }

        const auto format = Applied(tag, _format);
        if (!format) return false;
        _open.push_back(tag);
        _format = *format;
        return true;
    }

    /// Tags may close in any order: the format is put together again from those that stay open.
    bool Close(std::string_view name) {
        const auto last = std::ranges::find(_open.rbegin(), _open.rend(), name, &Tag::Name);
        if (last == _open.rend()) return false;
        _open.erase(std::next(last).base());
        _format = _base;
        for (const Tag& tag : _open) _format = *Applied(tag, _format);
        return true;
    }

    std::optional<TextFormat> Applied(const Tag& tag, TextFormat format) const {
        if (tag.Name == "style") return _names.WithStyle(tag.Value, format);

        if (tag.Name == "b") {
            format.Weight = FontWeight::Strong;
        } else if (tag.Name == "i") {
            format.IsItalic = true;
        } else if (const auto colors = tag.Name == "color" ? _names.FindColors(tag.Value) : std::nullopt) {
            format.Colors = colors;
        } else {
            return std::nullopt;
        }
        return format;
    }

    const TextFormat& _base;
    TextFormat _format;
    const MarkupNames& _names;
    std::vector<Tag> _open;
    FormattedText _result;
};

}  // namespace

FormattedText ReadMarkup(std::string_view text, const TextFormat& base, const MarkupNames& names) {
    return MarkupReader(base, names).Read(text);
}

FormattedText ReadLiterally(std::string_view text, const TextFormat& format) {
    FormattedText result;
    result.Append(Shown(text), format);
    return result;
}

std::string WithoutMarkup(std::string_view text) {
    std::u32string characters = Utf8::Decode(text);
    std::erase_if(characters, IsControlCharacter);

    // More would pile up into a tower through the lines above.
    constexpr int mostMarksOnALetter = 3;
    int marks = 0;
    std::erase_if(characters,
                  [&marks](char32_t c) { return (marks = IsCombiningMark(c) ? marks + 1 : 0) > mostMarksOnALetter; });

    std::ranges::replace(characters, U'<', LiteralLessThan);
    return Utf8::Encode(characters);
}

}  // namespace engine
