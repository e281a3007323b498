#pragma once

#include <optional>

#include "ui/framework/effects/DustEffect.h"

/// Lets the image beside it, a mark of the score, appear and vanish with dust.
class ImageWithDustEffect : public DustEffect {
public:
    /// Does nothing if the image has already been asked to be so.
    void Show(bool value, bool immediately);

private:
    std::optional<bool> _isShown;
};
