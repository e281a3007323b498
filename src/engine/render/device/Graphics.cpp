#include "engine/render/device/Graphics.h"

#include "engine/base/Statics.h"
#include "engine/platform/Screen.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/device/NullGraphics.h"
#include "engine/render/files/PictureFile.h"

namespace engine {
namespace {

std::unique_ptr<Graphics> current;

// A real device ends with its window.
const StaticReset forgetNullDevice{[] {
    if (current && current->IsNull()) current.reset();
}};

}  // namespace

Graphics& Graphics::Current() {
    if (!current) current = std::make_unique<NullGraphics>();
    return *current;
}

void Graphics::Install(std::unique_ptr<Graphics> device) {
    current = std::move(device);
    PictureFile::AreShown = current && !current->IsNull();
}

glm::ivec2 Graphics::TargetSize() const {
    return _target ? _target->Size() : Screen::Size();
}

}  // namespace engine
