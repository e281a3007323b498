/*
 * Loads the animation assets lazily and keeps each in a function-local static, so building happens
 * once even when threads race for it. The order of loading follows from the calls: Match pulls in
 * Motions and Poses, and Club reads its own two files and pulls in Match. If a build throws, its
 * static stays unset and the next call tries again.
 */
#include "match/character/animation/AnimatorControllers.h"

#include "engine/animation/ControllerAsset.h"
#include "engine/animation/PoseLibrary.h"
#include "engine/base/Format.h"
#include "engine/render/files/Gltf.h"
#include "engine/storage/Resources.h"
#include "match/character/animation/MotionData.h"
#include "presentation/club/people/ClubAnimator.h"

namespace AnimatorControllers {
namespace {

/// Past the cache of resources, which would keep the file's bytes beside what is made of them.
engine::Bytes ReadAsset(std::string_view name) {
    const std::optional<std::string> path = engine::Resources::Find(name);
    // Find reports a missing asset by an empty optional; the exception adds the name that was
    // asked for.
    if (!path) throw engine::Exception(engine::Format("The asset '{0}' is missing", name));
    return engine::Files::Read(*path);
}

engine::ControllerAsset BuildClub() {
    const engine::Json file = engine::Json::Parse(engine::AsText(ReadAsset("animation/club")));
    const engine::PoseLibrary poses(engine::Gltf::Parse(ReadAsset("animation/club_poses")));
    // The club's clips come from its own data and poses, but Build also takes the match
    // controller, so asking for Club first loads the match assets too.
    return ClubAnimator::Build(file["animations"], MotionData(file).BuildController(poses), *Match());
}

}  // namespace

const std::shared_ptr<const engine::ControllerAsset>& Match() {
    static const auto controller = std::make_shared<const engine::ControllerAsset>(Motions().BuildController(Poses()));
    return controller;
}

const std::shared_ptr<const engine::ControllerAsset>& Club() {
    static const auto controller = std::make_shared<const engine::ControllerAsset>(BuildClub());
    return controller;
}

const MotionData& Motions() {
    static const MotionData motions(engine::Json::Parse(engine::AsText(ReadAsset("animation/motion"))));
    return motions;
}

const engine::PoseLibrary& Poses() {
    static const engine::PoseLibrary poses(engine::Gltf::Parse(ReadAsset("animation/poses")));
    return poses;
}

}  // namespace AnimatorControllers
