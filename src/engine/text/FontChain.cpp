#include "engine/text/FontChain.h"

#include <algorithm>

#include "engine/base/Exception.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/text/Characters.h"

namespace engine {

void FontChain::Add(const std::string& textFile, const std::string& strongFile, float thicken) {
    const Font* text = Font::Installed(textFile);
    const Font* strong = Font::Installed(strongFile);
    if (!text || !strong) {
        Log::Error("The font " + (text ? strongFile : textFile) + " is not installed.");
        return;
    }
    _families.push_back({{text, thicken}, {strong, thicken}});
}

FontChain::Face FontChain::First(FontWeight weight) const {
    if (_families.empty()) throw Exception("None of the interface's fonts is installed.");
    return _families.front().Of(weight);
}

FontChain::Face FontChain::For(char32_t character, FontWeight weight) const {
    for (const Family& family : _families) {
        if (family.Of(weight).Font->Has(character)) return family.Of(weight);
    }
    return First(weight);
}

bool FontChain::HasAllCharacters(std::string_view text) const {
    return std::ranges::all_of(Utf8::Decode(text), [this](char32_t character) {
        if (character == U'\n' || character == LiteralLessThan) return true;
        return For(character, FontWeight::Text).Font->Has(character);
    });
}

}  // namespace engine
