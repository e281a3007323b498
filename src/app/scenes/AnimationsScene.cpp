#include <iostream>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "devtools/motion/AnimationSimulationTest.h"
#include "devtools/motion/AnimationViewer.h"
#include "devtools/motion/RootMotionMesuarment.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterResourcesLoader.h"
#include "presentation/club/Scenery.h"

using namespace engine;

namespace {

/// Reads a value by its name or by its number.
template <class Enum> Enum Choice(const CommandLine& commandLine, std::string_view option, Enum fallback) {
    if (!commandLine.Has(option)) return fallback;

    const std::optional<Enum> chosen = ParseEnum<Enum>(commandLine.Text(option));
    if (chosen && !EnumName(*chosen).empty()) return *chosen;

    std::string names;
    for (const Enum value : EnumValues<Enum>()) names += Format(" {0}", value);
    throw UsageError(Format("{0} takes one of:{1}", option, names));
}

SceneObject& BuildCourtAndCamera() {
    Scenery::Build(Scenes::Active().Create("Scenery"), "Italy");
    return Scenes::Active().Create("Camera").Add<Camera>().Object();
}

void OpenViewer(const CommandLine& commandLine) {
    const auto number = [&](std::string_view option, float fallback) {
        return static_cast<float>(commandLine.Number(option, fallback));
    };

    BuildCourtAndCamera().Add<AnimationViewer>([&](AnimationViewer& viewer) {
        viewer.State = Choice(commandLine, "--state", viewer.State);
        viewer.From = Choice(commandLine, "--from", viewer.From);
        viewer.BodyType = Choice(commandLine, "--body", viewer.BodyType);
        viewer.View = Choice(commandLine, "--view", viewer.View);
        viewer.TimeScale = number("--slow", 1);
        viewer.ReadyStance = number("--ready", 0);
        viewer.ShowsPaths = !commandLine.Has("--no-paths");
        viewer.ShowsKeys = !commandLine.Has("--picture");
        viewer.Playing.Direction = number("--direction", 0);
        viewer.Playing.FadeSeconds = number("--fade", commandLine.Has("--from") ? 0.2f : 0);
        if (commandLine.Has("--ball")) viewer.Playing.BallHeight = number("--ball", 0);
    });
}

/// Creates the measuring component, on a body of its own in the middle of the court.
AnimationSimulationTest& BuildReport() {
    BuildCourtAndCamera().Transform().SetLocal({{0, 6, -9}, Euler(30, 0, 0)});

    auto& body = Instantiate<CharacterBody>(CharacterResourcesLoader::GetCharacterPrefab(BodyTypes::Player));
    auto& report = body.Object().Add<AnimationSimulationTest>();
    report.Body = &body;
    report.AnimatorController = AnimatorControllers::Match();
    report.Racet = CharacterResourcesLoader::GetRacketPrefab("Racket_0");
    return report;
}

void OpenReport(const CommandLine& commandLine) {
    AnimationSimulationTest& report = BuildReport();
    report.MeasurmentType = Choice(commandLine, "--list", report.MeasurmentType);
    report.Body->Animator().BindEvent(
        "OnShotAnimationImpact", [&report] { report.bodyInBestHitPosition = true; }, &report);
}

/// When the speed has been measured by hand, the state is played in game time: first without a fade, then with one.
Routine CheckByEye(Ref<AnimationSimulationTest> checks, std::string stateName, float direction, float speed) {
    constexpr float RunSeconds = 1;
    const Connection echo = Log::AddHook([](std::string_view text, auto, auto) { std::cout << text << '\n'; });

    co_await NextFrame{};
    checks->Body->Transform().SetPosition({});
    co_await checks->CheckMove(stateName, direction, /*animationSpeed*/ 1, RunSeconds);
    checks->Body->Animator().CrossFade(NameIdOf("Ready"), 0);
    co_await checks->Move(stateName, direction, speed, RunSeconds);
}

void OpenRootMotion(const CommandLine& commandLine) {
    AnimationSimulationTest& checks = BuildReport();
    checks.SetEnabled(false);  // so that it does not play its list and write a report
    checks.takeRacket();

    auto& measurement = checks.Object().Add<RootMotionMesuarment>();
    measurement.Body = checks.Body;
    measurement.AnimatorController = checks.AnimatorController;
    measurement.Movement = Choice(commandLine, "--state", measurement.Movement);
    measurement.Direction = static_cast<float>(commandLine.Number("--direction", 0));

    const std::string stateName(AnimationUtils::MovementStateToStateName(measurement.Movement, /*isMale*/ false));
    const auto speed = static_cast<float>(commandLine.Number("--speed", 1));
    measurement.Start(CheckByEye(&checks, stateName, measurement.Direction, speed));
}

const DeveloperScene viewerScene{
    "animations",
    Format("any state on any body (--state NAME, --body TYPE, --view front|side|back|match, --direction 0..1, "
           "--ball HEIGHT, --from STATE, --fade S, --ready 0..5, --slow FACTOR, --no-paths); keys: {0}",
           AnimationViewer::Keys),
    OpenViewer};

const DeveloperScene reportScene{"animation-report",
                                 "plays a list of states and writes their ways to assets/AnimXml (--list "
                                 "usualAnimations|BlendTrees|shotsAnimations)",
                                 OpenReport};

const DeveloperScene rootMotionScene{"root-motion",
                                     "prints how fast and how far one state carries a body (--state NAME, --direction "
                                     "0..1, --speed EXPECTED)",
                                     OpenRootMotion};

}  // namespace
