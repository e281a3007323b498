#pragma once

#include "ui/framework/blocking/AnimatedCircle.h"

/// The sign that the game is loading, shown and hidden from anywhere. The first one that is made is the one; without
/// any, both calls do nothing.
class LoadingCircleScript : public AnimatedCircle {
public:
    static void Show();
    static void Hide();

protected:
    void OnCreate() override;

private:
    static inline engine::Ref<LoadingCircleScript> _instance;
};
