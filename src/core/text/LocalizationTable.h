#pragma once

#include <map>
#include <string>
#include <string_view>

/// The texts of one language, from the five files `assets/Localization Assets/<table>.<language code>.xml`. Whoever
/// adds a text writes it in all languages; a test holds the tables together.
///
///     <text name="key">Escapes: \n, \" and \'. A ~ is a blank that does not break. &lt;b>Markup&lt;/b> is
///     escaped.</text>
class LocalizationTable {
public:
    /// A file that the language lacks is taken in English; one that is broken gives the texts before the break.
    static LocalizationTable Load(std::string_view languageCode);

    /// Of two texts with one key, the first stays.
    void AddFile(std::string_view xml);

    const std::string* Find(std::string_view key) const;
    bool IsEmpty() const { return _texts.empty(); }

    static std::string ProcessText(std::string_view raw);

private:
    std::map<std::string, std::string, std::less<>> _texts;
};
