#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Transform.h"
#include "engine/animation/PoseTrack.h"

namespace engine {

class SceneObject;
struct Gltf;

/// A file of poses: a skeleton at rest, and one track for each of the file's animations.
class PoseLibrary {
public:
    /// Throws if the file lacks a bone.
    explicit PoseLibrary(const Gltf& file);

    /// Throws for a name that the file lacks.
    std::shared_ptr<const PoseTrack> Track(std::string_view name) const;

    /// Makes the file's nodes as objects below `body`: all that an animator needs, with nothing to see.
    void BuildSkeleton(SceneObject& body) const;

private:
    struct Node {
        std::string Name;
        Placement Rest;
        int Parent;
    };

    void BuildChildren(SceneObject& object, int node) const;

    std::vector<Node> _nodes;
    std::map<std::string, std::shared_ptr<const PoseTrack>, std::less<>> _tracks;
};

}  // namespace engine
