#pragma once

#include "engine/ui/controls/Toggle.h"
#include "ui/player/skills/SkillListItem.h"

namespace UI::Player {

/// The warning that a skill has grown into the cap of the equipment, whose bonus now shrinks.
class SkillcapHintView : public engine::Component {
public:
    /// None while it is hidden.
    SkillListItem* Target() const { return _target.Get(); }
    void ShowFor(SkillListItem& target);
    /// With its switch on, for good.
    void Close();
    void Hide();

    template <class V> static void Fields(V& v) {
        v("_skillName", &SkillcapHintView::_skillName);
        v("_dontShowAgainToggle", &SkillcapHintView::_dontShowAgainToggle);
        v("OnCloseClicked", &SkillcapHintView::Close);
    }

private:
    engine::Ref<engine::Text> _skillName;
    engine::Ref<engine::Toggle> _dontShowAgainToggle;
    engine::Ref<SkillListItem> _target;
};

}  // namespace UI::Player
