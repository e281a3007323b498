#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Statics.h"
#include "engine/scene/Component.h"

namespace Utilities {

/// Reports when its window or panel is shown, and for how long. The UIManager adds one to every window and tab page. A
/// layout can add others with class="UIAnalyticsTracker", and name them with analytics-type.
class UIAnalyticsTracker : public engine::Component {
public:
    /// The type of what was opened last, where a panel counts before its window; none if nothing is open.
    static std::optional<std::string> LastOpenedUI();

    /// The type from the layout, or else the object's name without "Window".
    const std::string& Type();
    /// 1 for a window, 2 for a panel in it.
    int Level() const { return _level; }

    template <class V> static void Fields(V& v) { v("analytics-type", &UIAnalyticsTracker::_type); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    int CountLevel() const;

    static inline std::vector<engine::Ref<UIAnalyticsTracker>> _openedUI;  // ordered by level, then by time
    static const engine::StaticReset _reset;

    std::string _type;
    int _level = 0;
    double _lastOpenedTime = 0;
};

}  // namespace Utilities
