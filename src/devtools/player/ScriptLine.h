#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The words of one line of a script, which are read from left to right. Double quotes hold a word together, and `#`
/// outside them starts a comment. A word that is missing or of the wrong kind throws a ScriptFailure.
class ScriptLine {
public:
    explicit ScriptLine(std::string_view text);

    bool IsAtEnd() const { return _words.empty(); }

    /// `what` describes the word in the text of the failure: "a node".
    std::string Word(std::string_view what);
    float Number(std::string_view what);

    /// These read the next word only if it is a number, or exactly that word.
    std::optional<float> NumberIfAny();
    bool Take(std::string_view word);

    void Require(std::string_view word);
    void RequireEnd() const;
    std::vector<std::string> Rest();

private:
    std::deque<std::string> _words;
};
