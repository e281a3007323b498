#pragma once

#include <functional>

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Asks before the first video whether advertisements may be chosen for the player. The player must turn on one of the
/// two switches to go on. Only the switch for chosen advertisements is stored, in the profile.
class GdprAdsConsentWindow : public UIWindow {
public:
    /// Runs `then` at once if the player has ever answered, and otherwise after the answer. If the window is closed
    /// without one, `then` is not run.
    static void AskOnce(std::function<void()> then);
    static GdprAdsConsentWindow& Show(std::function<void()> callback);

    void OnToggled();
    void OnContinueClicked();
    void OnPrivacyPolicyClicked();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_targetedAdsToggle", &GdprAdsConsentWindow::_targetedAdsToggle);
        v("_contextualAdsToggle", &GdprAdsConsentWindow::_contextualAdsToggle);
        v("_continueButton", &GdprAdsConsentWindow::_continueButton);
        v("OnToggled", &GdprAdsConsentWindow::OnToggled);
        v("OnContinueClicked", &GdprAdsConsentWindow::OnContinueClicked);
        v("OnPrivacyPolicyClicked", &GdprAdsConsentWindow::OnPrivacyPolicyClicked);
    }

private:
    engine::Ref<engine::Toggle> _targetedAdsToggle, _contextualAdsToggle;
    engine::Ref<engine::Button> _continueButton;
    std::function<void()> _callback;
};

}  // namespace UI
