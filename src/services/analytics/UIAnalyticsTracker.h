#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Statics.h"
#include "engine/scene/Component.h"

namespace Utilities {

/// Reports when its window or panel is shown, and for how long. The UIManager gives one to every window and tab page; a
/// layout adds its own with class="UIAnalyticsTracker", and names it with analytics-type.
class UIAnalyticsTracker : public engine::Component {
public:
    /// The type of the deepest of the shown ones, and among those of the latest; none when nothing is shown.
    static std::optional<std::string> LastOpenedUI();

    /// Unless the layout says otherwise, the object's name without "Window".
    const std::string& Type();
    /// 1 for a window, 2 for a panel in it.
    int Level() const { return _level; }

    template <class V> static void Fields(V& v) { v("analytics-type", &UIAnalyticsTracker::_type); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    int CountLevel() const;

    static inline std::vector<engine::Ref<UIAnalyticsTracker>> _openedUI;  // by level, then by time
    static const engine::StaticReset _reset;

    std::string _type;
    int _level = 0;
    double _lastOpenedTime = 0;
};

}  // namespace Utilities
