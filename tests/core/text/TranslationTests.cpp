#include <gmock/gmock.h>

#include <map>
#include <regex>
#include <set>

#include "core/text/LocalizationManager.h"
#include "core/text/LocalizationTable.h"
#include "engine/formats/Xml.h"
#include "engine/storage/Resources.h"
#include "engine/ui/graphics/Text.h"
#include "support/GameRig.h"
#include "support/Languages.h"

namespace {

using TextsByKey = std::map<std::string, std::string>;

std::optional<TextsByKey> ReadFile(const std::string& table, std::string_view language) {
    const auto file = engine::Resources::Load<engine::Xml>(engine::Format("{0}.{1}", table, language));
    if (!file) return std::nullopt;

    TextsByKey texts;
    for (const engine::Xml& entry : file->Children) {
        if (entry.IsComment()) continue;

        const std::string key(*entry.Attribute("name"));
        EXPECT_TRUE(texts.emplace(key, entry.InnerText()).second) << key << " stands twice in " << table;
    }
    return texts;
}

/// The English texts under the keys that the language needs: one for each of its plural forms.
TextsByKey WantedTexts(const std::string& table, Language language) {
    const TextsByKey english = ReadFile(table, "EN").value();
    TextsByKey texts;
    for (const auto& [key, text] : english) {
        if (!key.ends_with(".pl")) {
            texts[key] = text;
            continue;
        }
        for (const int count : {2, 5}) {
            texts[LocalizationManager::GetKeyForCount(language, key.substr(0, key.size() - 3), count)] = text;
        }
    }
    return texts;
}

/// Placeholders and tags.
const std::regex mark(R"(\{\d[^}]*\}|<[^>]+>)");

/// Each once: a translation may need them in another order.
std::set<std::string> MarksOf(const std::string& text) {
    return {std::sregex_token_iterator(text.begin(), text.end(), mark), {}};
}

bool IsSentence(const std::string& text) {
    static const std::regex word("[A-Za-z]{2,}");
    const std::string words = std::regex_replace(text, mark, " ");
    return std::distance(std::sregex_iterator(words.begin(), words.end(), word), {}) > 2;
}

class Translation : public testing::TestWithParam<LanguageInfo> {};

}  // namespace

TEST_P(Translation, SaysAllThatTheEnglishTablesSayInCharactersOfTheGame) {
    GameRig rig;
    const LanguageInfo& language = GetParam();
    for (const std::string table : {"Main", "Club", "Parameters", "Tutorial", "Errors"}) {
        const std::string path = "Localization Assets/" + table;
        const std::optional<TextsByKey> texts = ReadFile(path, language.Code);
        if (!texts) {
            EXPECT_EQ(language.Language, Language::EnglishGB) << table << ": only British players may read another's.";
            continue;
        }

        const TextsByKey wanted = WantedTexts(path, language.Language);
        for (const auto& [key, text] : *texts) EXPECT_TRUE(wanted.contains(key)) << key << " is in no English table.";
        for (const auto& [key, english] : wanted) {
            SCOPED_TRACE(engine::Format("{0}.{1}: {2}", table, language.Code, key));
            const auto found = texts->find(key);
            if (found == texts->end()) {
                ADD_FAILURE() << "is missing";
                continue;
            }
            const std::string& text = found->second;
            EXPECT_EQ(MarksOf(text), MarksOf(english));
            EXPECT_TRUE(engine::Text::HasAllCharacters(LocalizationTable::ProcessText(text))) << text;
            EXPECT_FALSE(text == english && IsSentence(text)) << "is still English: " << text;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, Translation,
                         testing::ValuesIn(LocalizationManager::Languages().subspan(1)),  // all but English itself
                         [](const auto& tested) { return std::string(tested.param.Code); });
