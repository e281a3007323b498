#pragma once

#include <map>
#include <string>
#include <string_view>

/// The texts of one language, from the five files `assets/Localization Assets/<table>.<language code>.xml`. A new text
/// must be written in all languages; a test checks this.
///
/// <text name="key">Escapes: \n, \" and \'. A ~ is a blank that does not break. &lt;b>Markup&lt;/b> is
/// escaped.</text>
class LocalizationTable {
public:
    /// If the language has no such file, the English one is used. If a file is damaged, the texts before the damage are
    /// used.
    static LocalizationTable Load(std::string_view languageCode);

    /// If two texts have the same key, the first one counts.
    void AddFile(std::string_view xml);

    const std::string* Find(std::string_view key) const;
    bool IsEmpty() const { return _texts.empty(); }

    static std::string ProcessText(std::string_view raw);

private:
    std::map<std::string, std::string, std::less<>> _texts;
};
