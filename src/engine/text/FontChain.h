#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Font.h"

namespace engine {

enum class FontWeight { Text, Strong };

/// The font families in the order in which they are asked for a character.
class FontChain {
public:
    struct Face {
        const engine::Font* Font = nullptr;
        float Thicken = 0;  // of the size: how a light family keeps up with the bold ones

        bool operator==(const Face&) const = default;
    };

    /// Appends a family by its files' names. One that is not installed is logged and passed over.
    void Add(const std::string& textFile, const std::string& strongFile, float thicken = 0);

    /// The face that sets the lines. Throws if no family is installed.
    Face First(FontWeight weight) const;

    /// The first face that has the character, else First, which draws its sign for a missing one.
    Face For(char32_t character, FontWeight weight) const;

    bool HasAllCharacters(std::string_view text) const;

private:
    struct Family {
        Face Text, Strong;

        Face Of(FontWeight weight) const { return weight == FontWeight::Strong ? Strong : Text; }
    };

    std::vector<Family> _families;
};

}  // namespace engine
