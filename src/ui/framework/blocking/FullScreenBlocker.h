#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace UI {

/// While one of these lives, the whole interface ignores the player: pointer, selection, input processors and the back
/// button. It is a local of the routine that waits, or a std::optional in a component. Main thread only.
class [[nodiscard]] FullScreenBlocker {
public:
    /// With `blockGamepad`, a running match gets no gamepad input either.
    explicit FullScreenBlocker(std::string reason, bool blockGamepad = true);
    FullScreenBlocker(FullScreenBlocker&& other) noexcept;
    FullScreenBlocker& operator=(FullScreenBlocker&& other) noexcept;
    ~FullScreenBlocker() { Dispose(); }

    const std::string& Reason() const { return _reason; }

    /// Releases it before its end; a second call does nothing.
    void Dispose();

    static bool IsActive();
    static bool IsGamepadBlocked();

    /// The reasons of all that are not released, the oldest first.
    static std::vector<std::string> GetActiveBlockers();
    /// The reasons of all blockers that are not released, the oldest first.
    static std::vector<std::string> DescribeActiveBlockers();

    /// Releases all blockers: for an error after which nobody will finish what was begun.
    static void DisposeAll();

private:
    std::string _reason;
    std::int64_t _id;
};

}  // namespace UI
