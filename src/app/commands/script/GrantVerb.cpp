#include "app/CommandLine.h"
#include "app/GameServer.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "devtools/player/Script.h"
#include "devtools/player/ScriptFailure.h"
#include "engine/platform/App.h"
#include "profile/controller/PlayerController.h"
#include "server/Administration.h"
#include "server/Box.h"

namespace {

/// As `--grant PLAYER developer` does for the player of this data folder.
void GrantDeveloper(ScriptedPlayer&, ScriptLine& line) {
    line.Require("developer");
    if (!Grid::PLC || !Grid::PLC->PlayerData) throw ScriptFailure("Nobody plays yet.");

    Server::Box box(ServerFolder(CommandLine(engine::App::Arguments())));
    Server::Administration::Grant(box.File(), Grid::PLC->PlayerData->Name, Server::Administration::Right::Developer);
}

const ScriptVerb grantVerb{"grant", GrantDeveloper};

}  // namespace
