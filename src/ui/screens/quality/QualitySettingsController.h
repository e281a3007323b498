#pragma once

#include "engine/ui/controls/Dropdown.h"

/// The player's choice of quality, in a drop-down whose entries are low, medium, high and automatic.
class QualitySettingsController : public engine::Component {
public:
    void SetQuality(int entry);

    template <class V> static void Fields(V& v) {
        v("levelDropdown", &QualitySettingsController::_levelDropdown);
        v("_autoQualityOptionID", &QualitySettingsController::_autoQualityOptionID);
        v("SetQuality", &QualitySettingsController::SetQuality);
    }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Dropdown> _levelDropdown;
    int _autoQualityOptionID = 3;
};
