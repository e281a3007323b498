#pragma once

#include "engine/scene/Routine.h"
#include "services/ads/IAdNetwork.h"

namespace Advertisements {

/// A network on this machine, whose videos are spots for the game's own rackets and locations.
class LocalAdNetwork : public IAdNetwork {
public:
    explicit LocalAdNetwork(bool canBeSkipped) : CanBeSkipped(canBeSkipped) {}

    // For tests and developers.
    bool CanBeSkipped;
    double Delay = 0.3;  // real seconds until a request is answered
    LoadStatus Fill = LoadStatus::Ready;
    bool FailsToShow = false;

    /// It knows nothing of the player by which it could choose.
    void SetConsent(bool) override {}

    Loading LoadVideo() override;
    Showing ShowVideo() override;

    Loading LoadOfferWall() override { return LoadVideo(); }
    engine::Task<> ShowOfferWall() override;

private:
    static engine::Routine AnswerAfter(double seconds, LoadStatus status,
                                       engine::TaskSource<Answer<LoadStatus>> request);
};

}  // namespace Advertisements
