#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The words of one line of a script, taken from the left. Double quotes hold a word together, and `#` outside them
/// starts a comment. A word that is missing or of the wrong kind is a ScriptFailure.
class ScriptLine {
public:
    explicit ScriptLine(std::string_view text);

    bool IsAtEnd() const { return _words.empty(); }

    /// `what` names it in the complaint: "a node".
    std::string Word(std::string_view what);
    float Number(std::string_view what);

    /// These take the next word only if it is a number, or that very word.
    std::optional<float> NumberIfAny();
    bool Take(std::string_view word);

    void Require(std::string_view word);
    void RequireEnd() const;
    std::vector<std::string> Rest();

private:
    std::deque<std::string> _words;
};
