#include "support/TestServer.h"

#include "backend/account/BackendManager.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "server/functions/MatchResult.h"
#include "server/store/Store.h"

TestServer::TestServer()
    : Origin(BackendManager::ProdOrigin()),
      _box(engine::Files::SavesPath("/server"), Server::Crypto::PasswordCost::Least) {
    Server::MatchResult::AreMatchesTimed = false;
    engine::Http::Serve(Origin + "/", [this](const engine::HttpQuestion& question) { return _box.Answer(question); });
}

TestServer::~TestServer() {
    Server::MatchResult::AreMatchesTimed = true;
    engine::Http::Serve(Origin + "/", nullptr);
}

void TestServer::EditProfile(const std::string& playerId, const std::function<void(PlayerData&)>& edit) {
    Server::Store store(_box.File());
    edit(store.Players.Edit(playerId).Profile);
    store.Commit();
}
