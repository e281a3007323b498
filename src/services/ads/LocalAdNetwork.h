#pragma once

#include "engine/scene/Routine.h"
#include "services/ads/IAdNetwork.h"

namespace Advertisements {

/// An advertisement network on this machine. Its videos advertise the game's own rackets and locations.
class LocalAdNetwork : public IAdNetwork {
public:
    explicit LocalAdNetwork(bool canBeSkipped) : CanBeSkipped(canBeSkipped) {}

    // For tests and developers.
    bool CanBeSkipped;
    double Delay = 0.3;  // how many real seconds it takes to answer a request
    LoadStatus Fill = LoadStatus::Ready;
    bool FailsToShow = false;

    /// Does nothing: it knows nothing about the player.
    void SetConsent(bool) override {}

    Loading LoadVideo() override;
    Showing ShowVideo() override;

    Loading LoadOfferWall() override;
    engine::Task<> ShowOfferWall() override;

private:
    Loading AnswerWith(LoadStatus status) const;
    static engine::Routine AnswerAfter(double seconds, LoadStatus status,
                                       engine::TaskSource<Answer<LoadStatus>> request);
};

}  // namespace Advertisements
