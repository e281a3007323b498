#pragma once

#include <memory>

namespace engine {

/// What the graphics device keeps for a mesh, a texture or a shader. It is made at the first draw and ends with its
/// owner; a copy of the owner starts without one. Only devices look inside.
class DeviceCopy {
public:
    struct Resource {
        virtual ~Resource() = default;
    };

    DeviceCopy() = default;
    DeviceCopy(const DeviceCopy&) {}
    DeviceCopy& operator=(const DeviceCopy&) {
        Held.reset();
        return *this;
    }

    std::unique_ptr<Resource> Held;
};

}  // namespace engine
