#include "devtools/player/Condition.h"

#include "devtools/player/Nodes.h"
#include "devtools/player/ScriptFailure.h"
#include "devtools/player/ScriptLine.h"
#include "engine/base/Strings.h"

namespace {

std::map<std::string, const ScriptFact*>& Facts() {
    static std::map<std::string, const ScriptFact*> facts;
    return facts;
}

double FactNumber(const std::string& text) {
    if (const auto number = engine::ParseNumber<double>(text)) return *number;
    throw ScriptFailure("'{0}' is no number, so it is neither less nor more.", text);
}

}  // namespace

ScriptFact::ScriptFact(std::string name, Reader read) : Read(std::move(read)) {
    Facts().emplace(std::move(name), this);
}

const ScriptFact& ScriptFact::Named(const std::string& name) {
    const auto fact = Facts().find(name);
    if (fact == Facts().end()) throw ScriptFailure("There is no fact '{0}'.", name);
    return *fact->second;
}

const std::map<std::string, const ScriptFact*>& ScriptFact::All() {
    return Facts();
}

Condition::Condition(ScriptLine& line) {
    Read(line);
}

Condition::Condition(const char* text) {
    ScriptLine line(text);
    Read(line);
    line.RequireEnd();
}

void Condition::Read(ScriptLine& line) {
    const std::string kind = line.Word("a condition");
    if (kind == "shown" || kind == "gone") {
        const std::string path = line.Word("a node");
        _description = kind + ' ' + path;
        _test = [path, isGone = kind == "gone"] { return Nodes::FindAll(path).empty() == isGone; };
    } else if (kind == "text") {
        const std::string path = line.Word("a node"), words = line.Word("the words");
        _description = "text " + path + " \"" + words + '"';
        _found = [path] {
            const engine::SceneObject* node = Nodes::Find(path);
            return node ? std::string(engine::Trim(Nodes::TextOf(*node))) : std::string();
        };
        _test = [words, found = _found] { return found().find(words) != std::string::npos; };
    } else {
        ReadComparison(kind, line);
    }
}

void Condition::ReadComparison(const std::string& factName, ScriptLine& line) {
    const ScriptFact& fact = ScriptFact::Named(factName);
    const std::string comparison = line.Word("a comparison"), value = line.Word("a value");
    _description = factName + ' ' + comparison + ' ' + value;
    _found = fact.Read;

    if (comparison == "=" || comparison == "!=") {
        _test = [&fact, value, isEqual = comparison == "="] { return (fact.Read() == value) == isEqual; };
    } else if (comparison == "<") {
        _test = [&fact, limit = FactNumber(value)] { return FactNumber(fact.Read()) < limit; };
    } else if (comparison == ">") {
        _test = [&fact, limit = FactNumber(value)] { return FactNumber(fact.Read()) > limit; };
    } else {
        throw ScriptFailure("'{0}' is none of =, !=, < and >.", comparison);
    }
}
