#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadControls.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/hints/MenuHintSteps.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/menus/shop/ShopWindow.h"

// The hint that leads to the shop's free coins.

namespace Tutorial::Adaptive::FreeCoins {

class OpenMainMenuStep : public Tutorial::OpenMainMenuStep {
public:
    OpenMainMenuStep() : Tutorial::OpenMainMenuStep({"FreeCoins", 1}) {}

private:
    std::optional<Message> GetMessage() override {
        return Say(LocalizationManager::Text("tutorial.adaptive.freecoins"));
    }

    void Guide() override {
        Tutorial::OpenMainMenuStep::Guide();
        SkipOn(UI::UIScreen::CurrentScreenChanged);
        ShowGamepadHint("tutorial.step7.main.gamepad", GamepadControls::MainMenu, {52, -30}, {0, 0.5f});
    }

    void OnAfterStepClose(bool isSkipped) override {
        if (!isSkipped) OpenNext(TutorialStepId::AdaptiveFreeCoinsShop);
    }
};

class OpenShopWindowStep : public OpenFromMenuStep {
public:
    OpenShopWindowStep() : OpenFromMenuStep({"FreeCoins", 2}, WindowType::Shop, "ShopWindow", {32, 0}) {}

private:
    void OnAfterStepClose(bool isSkipped) override {
        if (!isSkipped) OpenNext(TutorialStepId::AdaptiveFreeCoinsAds);
    }
};

class OpenAdsTabStep : public HintStep {
public:
    OpenAdsTabStep() : HintStep({"FreeCoins", 3, /*IsLast*/ true}) {}

private:
    void Guide() override {
        const auto* shopWindow = Opened<UI::Shop::ShopWindow>("ShopWindow");
        AutobugAssertation::IsNotNull(shopWindow, "shopWindow != null");
        TutorialPointer::Instance->PointTo(shopWindow->AdsTabHeader(), {32, 0});
        CompleteWithTab(shopWindow->AdsTabHeader());
        SkipOn(UIWindow::WindowClosed);
    }
};

namespace {
const engine::LayoutClass<OpenMainMenuStep> openMainMenuStepClass{"FreeCoins.OpenMainMenuStep"};
const engine::LayoutClass<OpenShopWindowStep> openShopWindowStepClass{"FreeCoins.OpenShopWindowStep"};
const engine::LayoutClass<OpenAdsTabStep> openAdsTabStepClass{"FreeCoins.OpenAdsTabStep"};
}  // namespace

}  // namespace Tutorial::Adaptive::FreeCoins
