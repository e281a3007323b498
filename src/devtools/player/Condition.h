#pragma once

#include <functional>
#include <map>
#include <string>

class ScriptLine;

/// Something about the running program that a script can ask by name. Each enters itself from a file of this folder:
///
///     const ScriptFact coinsFact{"coins", [] { return std::to_string(Coins()); }};
class ScriptFact {
public:
    /// It only reads, and answers at any time: before the login too.
    using Reader = std::function<std::string()>;

    ScriptFact(std::string name, Reader read);

    /// An unknown name is a ScriptFailure.
    static const ScriptFact& Named(const std::string& name);
    static const std::map<std::string, const ScriptFact*>& All();

    const Reader Read;
};

/// What the scripted player waits for or expects: `shown NODE`, `gone NODE`, `text NODE "words"`, or `FACT OP VALUE`
/// with =, !=, < or >.
class Condition {
public:
    /// Takes its words from the line.
    explicit Condition(ScriptLine& line);
    Condition(const char* text);

    /// For a test, which may ask anything.
    Condition(std::string description, std::function<bool()> test)
        : _description(std::move(description)), _test(std::move(test)) {}

    bool Holds() const { return _test(); }

    /// With what is the case instead.
    std::string Describe() const { return _found ? _description + " (it is '" + _found() + "')" : _description; }

private:
    void Read(ScriptLine& line);
    void ReadComparison(const std::string& factName, ScriptLine& line);

    std::string _description;
    std::function<bool()> _test;
    std::function<std::string()> _found;
};
