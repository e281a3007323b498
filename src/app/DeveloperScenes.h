#pragma once

#include <functional>
#include <map>
#include <string>

class CommandLine;

/// A scene that shows one thing alone: `--scene NAME` opens it, and `--picture NAME` takes its picture. It registers
/// itself from its file in src/app/scenes:
///
/// const DeveloperScene ballScene{"ball", "strikes of every kind (--shot NAME)", OpenBall};
class DeveloperScene {
public:
    /// Creates the scene's objects in a running engine. It must call LoadStartScene first if it needs Grid.
    using Opener = std::function<void(const CommandLine&)>;

    DeveloperScene(std::string name, std::string help, Opener open);

    static const std::map<std::string, const DeveloperScene*>& All();

    /// Throws a UsageError for an unknown name.
    static const DeveloperScene& Named(const std::string& name);

    const std::string Help;
    const Opener Open;
};
