#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/graphics/Text.h"

namespace UI {

/// Shows a reminder of LocalNotificationUtility at the top of the screen when its time has come, or after the match
/// that is being played then.
class ReminderBanner : public engine::Component {
public:
    static constexpr double SecondsShown = 6;

    template <class V> static void Fields(V& v) {
        v("_panel", &ReminderBanner::_panel);
        v("_title", &ReminderBanner::_title);
        v("_message", &ReminderBanner::_message);
    }

private:
    void OnFrame() override;

    engine::Ref<engine::SceneObject> _panel;
    engine::Ref<engine::Text> _title, _message;
    double _shownUntil = 0;  // in real time
};

}  // namespace UI
