#include "app/GameStart.h"

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"

namespace {

constexpr const char* DefaultScene = "game";

}  // namespace

void StartGame(const CommandLine& commandLine) {
    DeveloperScene::Named(commandLine.Text("--scene", DefaultScene)).Open(commandLine);
}
