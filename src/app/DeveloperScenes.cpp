#include "app/DeveloperScenes.h"

#include "app/CommandLine.h"

namespace {

std::map<std::string, const DeveloperScene*>& Scenes() {
    static std::map<std::string, const DeveloperScene*> scenes;
    return scenes;
}

}  // namespace

DeveloperScene::DeveloperScene(std::string name, std::string help, Opener open)
    : Help(std::move(help)), Open(std::move(open)) {
    Scenes().emplace(std::move(name), this);
}

const std::map<std::string, const DeveloperScene*>& DeveloperScene::All() {
    return Scenes();
}

const DeveloperScene& DeveloperScene::Named(const std::string& name) {
    const auto scene = Scenes().find(name);
    if (scene == Scenes().end()) throw UsageError("There is no scene '" + name + "'.");
    return *scene->second;
}
