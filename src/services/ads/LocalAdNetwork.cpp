#include "services/ads/LocalAdNetwork.h"

#include "core/runtime/CoroutineRunner.h"
#include "ui/menus/services/AdSpotWindow.h"
#include "ui/menus/services/OfferWallWindow.h"

namespace Advertisements {

IAdNetwork::Loading LocalAdNetwork::LoadVideo() {
    return AnswerWith(Fill);
}

IAdNetwork::Loading LocalAdNetwork::LoadOfferWall() {
    return AnswerWith(Fill);
}

IAdNetwork::Loading LocalAdNetwork::AnswerWith(LoadStatus status) const {
    const engine::TaskSource<Answer<LoadStatus>> request;
    Utilities::CoroutineRunner::StartCoroutine(AnswerAfter(Delay, status, request));
    return request.GetTask();
}

engine::Routine LocalAdNetwork::AnswerAfter(double seconds, LoadStatus status,
                                            engine::TaskSource<Answer<LoadStatus>> request) {
    co_await engine::RealSeconds{seconds};

    // On another thread, as a real network would.
    engine::Workers::Post([=] { request.SetResult({status, status == LoadStatus::Ready ? "" : "Set to fail"}); });
}

IAdNetwork::Showing LocalAdNetwork::ShowVideo() {
    if (FailsToShow) return Showing::FromResult({ShowStatus::Failed, "Set to fail"});

    const ShowStatus whenCutShort = CanBeSkipped ? ShowStatus::Aborted : ShowStatus::Failed;
    return UI::AdSpotWindow::Play(CanBeSkipped).Then([whenCutShort](const engine::Task<bool>& isWatched) {
        return isWatched.Result() ? Answer<ShowStatus>{ShowStatus::Finished}
                                  : Answer<ShowStatus>{whenCutShort, "The spot was closed"};
    });
}

engine::Task<> LocalAdNetwork::ShowOfferWall() {
    return UI::OfferWallWindow::Show();
}

}  // namespace Advertisements
