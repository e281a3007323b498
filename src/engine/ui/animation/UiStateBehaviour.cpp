#include "engine/ui/animation/UiStateBehaviour.h"

#include <map>

namespace engine {
namespace {

std::map<std::string, UiStateBehaviour::Factory>& Factories() {
    static std::map<std::string, UiStateBehaviour::Factory> factories;
    return factories;
}

}  // namespace

std::unique_ptr<UiStateBehaviour> UiStateBehaviour::Make(const std::string& name) {
    const auto found = Factories().find(name);
    return found == Factories().end() ? nullptr : found->second();
}

void UiStateBehaviour::Register(std::string name, Factory make) {
    Factories()[std::move(name)] = std::move(make);
}

}  // namespace engine
