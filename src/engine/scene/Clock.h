#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Real time, game time and the physics steps: engine::Time().
///
/// Nobody writes "the" time scale or restores a remembered one. Each writer owns a part of it: a hold, a factor, the
/// base or the override.
class Clock {
public:
    /// The length of a physics step in seconds of game time. File formats depend on it.
    static constexpr float Step = 0.02f;
    static constexpr float DefaultMaxFrameStep = 0.33333334f;

    /// One writer's part of the time scale; it ends with this object, on whatever thread.
    class [[nodiscard]] Share {
    public:
        Share() = default;
        Share(Share&& other) noexcept : _id(std::exchange(other._id, 0)) {}
        Share& operator=(Share&& other) noexcept;
        ~Share() { Release(); }

        explicit operator bool() const { return _id != 0; }
        void Release();

    protected:
        friend Clock;
        std::int64_t _id = 0;
    };

    /// Game time stands while one of these lives.
    class [[nodiscard]] Hold : public Share {};

    /// Multiplies the time scale; 1 at first.
    class [[nodiscard]] Factor : public Share {
    public:
        void Set(float factor);
    };

    /// Real time in seconds, which never stops. Like game time it has one value per frame.
    double Real() const { return Seconds(_real); }
    float RealDelta() const { return static_cast<float>(Seconds(_realDelta)); }

    /// Scaled and capped. The delta belongs to the frame: code inside a step uses Step.
    double Game() const { return Seconds(_game); }
    float GameDelta() const { return static_cast<float>(Seconds(_gameDelta)); }

    std::int64_t Frames() const { return _frames; }

    /// The number of the running step, or between steps of the last one; the first is 1.
    std::int64_t Steps() const { return _steps; }
    bool IsInStep() const { return _isInStep; }

    /// 0 while a Hold lives, else (override or base) times all factors.
    float Scale() const { return _scale; }

    Hold Pause(std::string reason);
    Factor Slow(std::string reason);
    void SetBase(float scale);
    void SetOverride(std::optional<float> scale);

    /// The most game time that one frame may bring, after scaling.
    void SetMaxFrameStep(float seconds) { _maxFrameStep = seconds; }

    /// Why the clock stands or runs slow, for the developer who wonders.
    std::vector<std::string> Reasons() const;

    /// Where the picture lies between the last step but one (0) and the last (1). Always 1 while nothing is drawn.
    float ShownFraction() const;
    bool IsShownBetweenSteps() const { return _isShownBetweenSteps; }
    void SetShownBetweenSteps(bool on) { _isShownBetweenSteps = on; }

private:
    friend class Engine;

    using Nanoseconds = std::int64_t;  // whole numbers, so that 0.02 s is one step every time, for ever
    static constexpr Nanoseconds StepLength = 20'000'000;
    static double Seconds(Nanoseconds time) { return static_cast<double>(time) / 1e9; }

    struct Multiplier {
        std::int64_t Id;
        float Value;
        std::string Reason;
    };

    void BeginFrame() { ++_frames; }
    void Advance(double realSeconds);
    bool BeginStepIfDue();
    void EndStep() { _isInStep = false; }

    std::int64_t AddMultiplier(float value, std::string reason);
    void UpdateScale();

    Nanoseconds _real = 0, _realDelta = 0, _game = 0, _gameDelta = 0, _owed = 0;
    std::int64_t _frames = 0, _steps = 0;
    bool _isInStep = false;
    bool _isShownBetweenSteps = false;
    bool _hasStoodSinceLastStep = false;

    float _scale = 1, _base = 1, _maxFrameStep = DefaultMaxFrameStep;
    std::optional<float> _override;
    std::vector<Multiplier> _multipliers;
};

/// The clock of the running engine.
inline Clock& Time() {
    static Clock& clock = *new Clock;  // never destroyed: a static Hold may end after main
    return clock;
}

}  // namespace engine
