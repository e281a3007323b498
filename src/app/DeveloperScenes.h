#pragma once

#include <functional>
#include <map>
#include <string>

class CommandLine;

/// Something to look at alone: `--scene NAME` opens it and `--picture NAME` takes its picture. Each enters itself
/// from its file in src/app/scenes:
///
///     const DeveloperScene ballScene{"ball", "strikes of every kind (--shot NAME)", OpenBall};
class DeveloperScene {
public:
    /// Makes the scene's objects in a running engine. It calls LoadStartScene first if it needs Grid.
    using Opener = std::function<void(const CommandLine&)>;

    DeveloperScene(std::string name, std::string help, Opener open);

    static const std::map<std::string, const DeveloperScene*>& All();

    /// An unknown name is a UsageError.
    static const DeveloperScene& Named(const std::string& name);

    const std::string Help;
    const Opener Open;
};
