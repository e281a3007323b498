#include "devtools/player/ScriptLine.h"

#include <utility>

#include "devtools/player/ScriptFailure.h"
#include "engine/base/Strings.h"

ScriptLine::ScriptLine(std::string_view text) {
    for (text = engine::Trim(text); !text.empty() && text.front() != '#'; text = engine::Trim(text)) {
        const bool isQuoted = text.front() == '"';
        if (isQuoted) text.remove_prefix(1);
        if (isQuoted && text.find('"') == text.npos) throw ScriptFailure("A quote is not closed.");
        _words.emplace_back(engine::TakeUntil(text, isQuoted ? '"' : ' '));
    }
}

std::string ScriptLine::Word(std::string_view what) {
    if (IsAtEnd()) throw ScriptFailure("The line lacks {0}.", what);

    std::string word = std::move(_words.front());
    _words.pop_front();
    return word;
}

float ScriptLine::Number(std::string_view what) {
    if (const std::optional<float> number = NumberIfAny()) return *number;
    throw ScriptFailure("'{0}' is not {1}.", Word(what), what);
}

std::optional<float> ScriptLine::NumberIfAny() {
    const auto number = IsAtEnd() ? std::nullopt : engine::ParseNumber<float>(_words.front());
    if (number) _words.pop_front();
    return number;
}

bool ScriptLine::Take(std::string_view word) {
    if (IsAtEnd() || _words.front() != word) return false;

    _words.pop_front();
    return true;
}

void ScriptLine::Require(std::string_view word) {
    if (!Take(word)) throw ScriptFailure("The line lacks '{0}'.", word);
}

void ScriptLine::RequireEnd() const {
    if (!IsAtEnd()) throw ScriptFailure("'{0}' means nothing here.", _words.front());
}

std::vector<std::string> ScriptLine::Rest() {
    const std::deque<std::string> words = std::exchange(_words, {});
    return {words.begin(), words.end()};
}
