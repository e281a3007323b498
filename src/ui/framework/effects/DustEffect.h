#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/Tween.h"

/// How the figures and marks of a score come and go: the graphic on this object fades away, and pops back in.
class DustEffect : public engine::UiComponent {
protected:
    void Appear(bool immediately);
    void Vanish(bool immediately);

private:
    engine::Tween _pulse;
};
