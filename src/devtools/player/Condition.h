#pragma once

#include <functional>
#include <map>
#include <string>

class ScriptLine;

/// Something about the running program that a script can ask for by name. A fact registers itself from a file of this
/// folder:
///
/// const ScriptFact coinsFact{"coins", [] { return std::to_string(Coins()); }};
class ScriptFact {
public:
    /// Must change nothing, and work at any time, also before the login.
    using Reader = std::function<std::string()>;

    ScriptFact(std::string name, Reader read);

    /// Throws a ScriptFailure for an unknown name.
    static const ScriptFact& Named(const std::string& name);
    static const std::map<std::string, const ScriptFact*>& All();

    const Reader Read;
};

/// What the scripted player waits for or expects: `shown NODE`, `gone NODE`, `text NODE "words"`, or `FACT OP VALUE`
/// with =, !=, < or >.
class Condition {
public:
    /// Reads the condition from the next words of the line.
    explicit Condition(ScriptLine& line);
    Condition(const char* text);

    /// For tests, which may ask anything.
    Condition(std::string description, std::function<bool()> test)
        : _description(std::move(description)), _test(std::move(test)) {}

    bool Holds() const { return _test(); }

    /// The condition in words, with the value that was found.
    std::string Describe() const { return _found ? _description + " (it is '" + _found() + "')" : _description; }

private:
    void Read(ScriptLine& line);
    void ReadComparison(const std::string& factName, ScriptLine& line);

    std::string _description;
    std::function<bool()> _test;
    std::function<std::string()> _found;
};
