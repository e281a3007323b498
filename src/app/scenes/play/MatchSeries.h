#pragma once

#include "app/CommandLine.h"
#include "engine/math/Random.h"
#include "engine/scene/Component.h"

/// Plays one match after another, each with the next seed.
class MatchSeries : public engine::Component {
public:
    /// `--seed N` gives the seed of the first match.
    void Begin(const CommandLine& commandLine) {
        Start(PlayFrom(commandLine.Integer("--seed", engine::Random::Cosmetic.Range(1, 1'000'000))));
    }

protected:
    explicit MatchSeries(double pauseSeconds) : _pauseSeconds(pauseSeconds) {}

private:
    virtual void Play(std::int32_t seed) const = 0;
    virtual bool IsPlaying() const = 0;

    engine::Routine PlayFrom(std::int32_t seed) {
        for (std::int64_t next = seed;; ++next) {
            Play(static_cast<std::int32_t>(next));
            co_await engine::Until([this] { return !IsPlaying(); });
            co_await engine::RealSeconds{_pauseSeconds};
        }
    }

    const double _pauseSeconds;
};
