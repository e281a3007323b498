/*
 * Reports the opening and closing of windows and panels and remembers which are open. OnEnable
 * inserts the tracker into the shared list _openedUI, and OnDisable takes it out and reports the
 * time in between. Other analytics code asks LastOpenedUI where the player is.
 */
#include "services/analytics/UIAnalyticsTracker.h"

#include "core/diagnostics/BackendLog.h"
#include "engine/base/Strings.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutClass.h"
#include "services/analytics/FacebookUtility.h"
#include "ui/framework/windows/UIManager.h"

namespace Utilities {

const engine::LayoutClass<UIAnalyticsTracker> uiAnalyticsTrackerClass{"UIAnalyticsTracker"};
const engine::StaticReset UIAnalyticsTracker::_reset{[] { _openedUI.clear(); }};

std::optional<std::string> UIAnalyticsTracker::LastOpenedUI() {
    return _openedUI.empty() ? std::nullopt : std::optional(_openedUI.back()->Type());
}

const std::string& UIAnalyticsTracker::Type() {
    // A type from the layout wins; otherwise "ShopWindow" becomes "Shop", which is then kept.
    if (_type.empty()) _type = engine::ReplaceAll(Object().Name, "Window", "");
    return _type;
}

int UIAnalyticsTracker::CountLevel() const {
    // The walk begins at the tracker's own object, so the tracker counts itself.
    int level = 0;
    for (const engine::SceneObject* object = &Object(); object; object = object->Parent())
        level += object->Get<UIAnalyticsTracker>() ? 1 : 0;
    return level;
}

void UIAnalyticsTracker::OnEnable() {
    if (!UIManager::IsInitialized()) return;

    _level = CountLevel();
    _lastOpenedTime = engine::Time().Real();
    // Inserting before the first deeper one keeps the order: level 1 added to levels 1, 2 gives 1,
    // 1, 2, and the panel stays last.
    const auto firstDeeper = std::ranges::find_if(_openedUI, [&](const auto& other) { return other->_level > _level; });
    _openedUI.insert(firstDeeper, this);

    BackendLog::Send(LogEvent::ui, Type());
    FacebookUtility::SendEvent("OpenUI", {}, {{"Type", Type()}});
}

void UIAnalyticsTracker::OnDisable() {
    // If it was shown before the manager existed, its opening was not reported, so its closing is not either.
    const bool wasReported = std::erase_if(_openedUI, [&](const auto& other) { return !other || other.Get() == this; });
    if (!wasReported || !UIManager::IsInitialized()) return;

    // 90 seconds are reported as 1.5.
    const auto minutes = static_cast<float>((engine::Time().Real() - _lastOpenedTime) / 60);
    FacebookUtility::SendEvent("CloseUI", minutes, {{"Type", Type()}});
}

}  // namespace Utilities
