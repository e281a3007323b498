#include "core/session/match/Curtain.h"

#include "ui/framework/blocking/BlackScreen.h"
#include "ui/screens/start/LoadingScreen.h"

engine::Routine Session::FadeToLoadingScreen() {
    const engine::Handle fade = UI::BlackScreen::AnimateFadeInTransition();
    co_await fade;

    LoadingScreen::Show(/*showTip*/ false);
    UI::BlackScreen::Hide(0);
}
