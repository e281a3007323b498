#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/animation/PoseTrack.h"

namespace engine {

struct Gltf;

/// A file of poses: one track for each of its animations. A bone that an animation leaves out stays at rest.
class PoseLibrary {
public:
    /// Throws if the file lacks a bone.
    explicit PoseLibrary(const Gltf& file);

    /// Throws for a name that the file lacks.
    std::shared_ptr<const PoseTrack> Track(std::string_view name) const;

private:
    std::map<std::string, std::shared_ptr<const PoseTrack>, std::less<>> _tracks;
};

}  // namespace engine
