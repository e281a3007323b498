#include "support/ScriptedServer.h"

#include <ranges>

#include "backend/account/BackendManager.h"

using engine::Http;
using engine::HttpAnswer;
using engine::HttpQuestion;

ScriptedServer::ScriptedServer() : Origin(BackendManager::ProdOrigin()) {
    On("/", 200, "{}");
    OnFunction("", R"({"Status":0})");
    OnFunction("SetRegion", R"({"Data":{}})");       // every first start asks this
    OnFunction("GetLeagueInfo", R"({"Status":1})");  // and this; a refusal leaves the player without a league
    Http::Serve(Origin, std::bind_front(&ScriptedServer::Answer, this));
}

ScriptedServer::~ScriptedServer() {
    Http::Serve(Origin, nullptr);
}

void ScriptedServer::On(const std::string& path, int status, std::string_view body) {
    On(path, [answer = HttpAnswer{status, engine::ToBytes(body)}](const HttpQuestion&) { return answer; });
}

void ScriptedServer::OnFunction(const std::string& name, std::string_view result) {
    On("/parse/functions/" + name, 200, R"({"result":)" + std::string(result) + "}");
}

void ScriptedServer::LoseAnswers(std::string path) {
    Http::SetDisturbance([prefix = Origin + path, isOn = !path.empty()](const HttpQuestion& question) {
        return Http::Disturbance{.DropsAnswer = isOn && question.Url.starts_with(prefix)};
    });
}

std::vector<HttpQuestion> ScriptedServer::Asked(std::string_view path) const {
    std::vector<HttpQuestion> asked = _asked;
    std::erase_if(asked,
                  [&](const HttpQuestion& question) { return !question.Url.starts_with(Origin + std::string(path)); });
    return asked;
}

std::vector<engine::Json> ScriptedServer::Calls(const std::string& name) const {
    std::vector<engine::Json> calls;
    for (const HttpQuestion& question : Asked("/parse/functions/" + name)) {
        calls.push_back(engine::Json::Parse(engine::AsText(question.Body)));
    }
    return calls;
}

HttpAnswer ScriptedServer::Answer(const HttpQuestion& question) {
    _asked.push_back(question);
    for (const auto& [path, script] : _scripts | std::views::reverse) {
        if (question.Url.starts_with(Origin + path)) return script(question);
    }
    return {.StatusCode = 404};
}
