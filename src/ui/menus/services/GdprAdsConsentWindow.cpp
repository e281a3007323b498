#include "ui/menus/services/GdprAdsConsentWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/AdsManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/Links.h"

namespace UI {

const engine::LayoutClass<GdprAdsConsentWindow> gdprAdsConsentWindowClass{"GdprAdsConsentWindow"};

void GdprAdsConsentWindow::AskOnce(std::function<void()> then) {
    if (AdsManager::IsConsentRequired && !Grid::PLC->Hints().GdprAdsConsent) {
        Show(std::move(then));
    } else {
        then();
    }
}

GdprAdsConsentWindow& GdprAdsConsentWindow::Show(std::function<void()> callback) {
    auto& window = UIManager::Open<GdprAdsConsentWindow>("GdprAdsConsentWindow", /*closeOthers*/ false,
                                                         "gdprAdsConsentWindow != null");
    window._callback = std::move(callback);
    window._targetedAdsToggle->Set(false);
    window._contextualAdsToggle->Set(false);
    window.OnToggled();
    return window;
}

void GdprAdsConsentWindow::OnToggled() {
    _continueButton->SetInteractable(_targetedAdsToggle->IsOn() || _contextualAdsToggle->IsOn());
}

void GdprAdsConsentWindow::OnContinueClicked() {
    const bool isGiven = _targetedAdsToggle->IsOn();
    if (Grid::PLC->Hints().GdprAdsConsent != isGiven) {
        Grid::PLC->Hints().GdprAdsConsent = isGiven;
        Grid::PLC->SaveChangedHints();
    }
    const auto callback = std::exchange(_callback, nullptr);
    Close();
    if (callback) callback();
}

void GdprAdsConsentWindow::OnPrivacyPolicyClicked() {
    Links::Open(GameConfig::PrivacyPolicyUrl());
}

}  // namespace UI
