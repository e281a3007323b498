#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/formats/Json.h"
#include "engine/net/Http.h"

/// Stands at the address of server 0 and answers what a test tells it to: for replies that the real server never gives.
/// A function without a script answers with the status Ok, anything else with an empty object.
class ScriptedServer {
public:
    using Script = std::function<engine::HttpAnswer(const engine::HttpQuestion&)>;

    /// Needs a running engine.
    ScriptedServer();
    ScriptedServer(const ScriptedServer&) = delete;
    ~ScriptedServer();

    /// A path begins behind the origin, "/parse/login", and stands for all that begin so.
    void On(const std::string& path, Script script) { _scripts[path] = std::move(script); }
    void On(const std::string& path, int status, std::string_view body);
    /// `result` is JSON text.
    void OnFunction(const std::string& name, std::string_view result);

    /// Questions whose path begins so still arrive, but their answers are lost; none with an empty path.
    void LoseAnswers(std::string path);

    std::vector<engine::HttpQuestion> Asked(std::string_view path) const;
    /// The arguments of every call of that function.
    std::vector<engine::Json> Calls(const std::string& name) const;

    const std::string Origin;

private:
    engine::HttpAnswer Answer(const engine::HttpQuestion& question);

    std::map<std::string, Script> _scripts;
    std::vector<engine::HttpQuestion> _asked;
};
