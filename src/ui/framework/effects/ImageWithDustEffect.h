#pragma once

#include <optional>

#include "ui/framework/effects/DustEffect.h"

/// A mark that comes and goes with a flourish. It stands beside the image.
class ImageWithDustEffect : public DustEffect {
public:
    /// Asking for what was asked last changes nothing.
    void Show(bool value, bool immediately);

private:
    std::optional<bool> _isShown;
};
