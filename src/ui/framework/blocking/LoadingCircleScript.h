#pragma once

#include "ui/framework/blocking/AnimatedCircle.h"

/// The sign that the game is loading, shown and hidden from anywhere. Show and Hide control the one that was made
/// first, and do nothing if there is none.
class LoadingCircleScript : public AnimatedCircle {
public:
    static void Show();
    static void Hide();

protected:
    void OnCreate() override;

private:
    static inline engine::Ref<LoadingCircleScript> _instance;
};
