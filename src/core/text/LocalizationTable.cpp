#include "core/text/LocalizationTable.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/formats/Xml.h"
#include "engine/storage/Resources.h"

using engine::Format;
using engine::Log;

namespace {

constexpr std::string_view TableNames[] = {"Main", "Club", "Parameters", "Tutorial", "Errors"};
constexpr std::string_view NoBreakSpace = "\u00A0";

auto LoadFile(std::string_view table, std::string_view languageCode) {
    return engine::Resources::Load<engine::Resources::Text>(Format("Localization Assets/{0}.{1}", table, languageCode));
}

std::optional<engine::Xml> Parse(std::string_view xml) {
    if (engine::Trim(xml).empty()) {
        Log::Warning("Localization XML file is empty");
        return std::nullopt;
    }
    try {
        return engine::Xml::Parse(xml);
    } catch (const engine::XmlError& error) {
        Log::Error(Format("Localization XML Parse Error. Line {0} Pos {1}", error.Line, error.Position));
        return engine::Xml::Salvage(xml);
    } catch (const std::exception& error) {
        Log::Error(Format("Localization XML Parse Error. {0}", error.what()));
    }
    return std::nullopt;
}

}  // namespace

LocalizationTable LocalizationTable::Load(std::string_view languageCode) {
    LocalizationTable texts;
    for (const std::string_view table : TableNames) {
        auto file = LoadFile(table, languageCode);
        if (!file) file = LoadFile(table, "EN");

        if (file) {
            texts.AddFile(*file);
        } else {
            Log::Error(Format("Cant loand Xml {0}", table));
        }
    }
    return texts;
}

void LocalizationTable::AddFile(std::string_view xml) {
    const std::optional<engine::Xml> root = Parse(xml);
    if (!root) return;

    for (const engine::Xml& entry : root->Children) {
        if (entry.IsComment()) continue;

        const std::optional<std::string_view> key = entry.Attribute("name");
        if (entry.Attributes.empty()) {
            Log::Warning(Format("Localization XML: Node {0} have no attributes", entry.Name));
        } else if (!key) {
            Log::Warning(Format("Localization XML: Node {0} have no name attribute", entry.Name));
        } else if (!_texts.emplace(*key, ProcessText(entry.InnerText())).second) {
            Log::Error(Format("Find duplicate attributes {0}", *key));
        }
    }
}

const std::string* LocalizationTable::Find(std::string_view key) const {
    const auto found = _texts.find(key);
    return found == _texts.end() ? nullptr : &found->second;
}

std::string LocalizationTable::ProcessText(std::string_view raw) {
    std::string unescaped = engine::ReplaceAll(raw, "\\n", "\n");
    unescaped = engine::ReplaceAll(unescaped, "\\\"", "\"");
    unescaped = engine::ReplaceAll(unescaped, "\\'", "'");

    std::string text;
    for (const char c : unescaped) {
        if (c == '~' && !text.ends_with('\\')) {
            text += NoBreakSpace;
        } else {
            text += c;
        }
    }
    return text;
}
