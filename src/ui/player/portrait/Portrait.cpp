#include "ui/player/portrait/Portrait.h"

#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "data/catalogue/CoachInfo.h"
#include "data/profile/PlayerData.h"
#include "devtools/windows/ExceptionWindow.h"
#include "engine/ui/Canvas.h"
#include "services/facebook/IFacebookService.h"
#include "ui/framework/settings/UISettings.h"

const engine::LayoutClass<Portrait> portraitClass{"Portrait"};

void Portrait::SetPlayerData(const PlayerData& playerData) {
    _head->SetPlayer(playerData);
    if (_nameText) _nameText->Set(engine::Text::Foreign(playerData.Name));

    const Data::LeagueResult last =
        playerData.LastLeagues.empty() ? Data::LeagueResult{} : playerData.LastLeagues.back();
    _head->SetCup(last.Place);
    _head->SetLevel(last.HasCup() ? std::optional(last.Level) : std::nullopt);

    ForgetPicture();
    if (!Grid::Facebook().IsSupportedPlatform() || playerData.FacebookId.empty()) return;
    _fbPictureRequest = Grid::Facebook().LoadPortrait(playerData.FacebookId);
    Utilities::CoroutineRunner::StartCoroutine(AwaitPicture(this));
}

void Portrait::SetCoachData(const Data::CoachInfo& coach) {
    _head->SetPerson(coach.Portrait);
    if (_nameText) _nameText->Set(coach.LocalizedName());

    _head->SetCup(0);
    _head->SetLevel(std::nullopt);
    ForgetPicture();
}

void Portrait::Hide(bool state) const {
    if (auto* canvas = Object().Get<engine::Canvas>()) canvas->SetEnabled(state);
}

void Portrait::ForgetPicture() {
    if (const auto request = std::exchange(_fbPictureRequest, nullptr)) request->Cancel();
    _head->SetSocialPicture({});
}

void Portrait::OnDoucleClick() {
    if (!UI::UISettings::IsHiddenFeaturesEnabled()) return;

    ExceptionWindow::Show("Bug Report", "", [](const std::string& text) { Grid::BugReporter->SendAutoReport(text); },
                          {.DisplayCancelButton = true, .UseCustomTextAsBugName = true, .EnableTextInput = true});
}

engine::Routine Portrait::AwaitPicture(engine::Ref<Portrait> portrait) {
    const auto request = portrait->_fbPictureRequest;
    co_await request;
    // The portrait may show somebody else by now.
    if (!portrait || portrait->_fbPictureRequest != request) co_return;

    portrait->_head->SetSocialPicture(request->HasSucceeded() ? request->Result() : engine::UiSprite::Named("friends"));
}
