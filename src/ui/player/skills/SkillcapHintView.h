#pragma once

#include "engine/ui/controls/Toggle.h"
#include "ui/player/skills/SkillListItem.h"

namespace UI::Player {

/// Warns the player that a skill has reached the cap of their equipment: from here on the equipment's bonus shrinks.
class SkillcapHintView : public engine::Component {
public:
    /// The skill that the warning is about; none while it is hidden.
    SkillListItem* Target() const { return _target.Get(); }
    void ShowFor(SkillListItem& target);
    /// Hides the warning. If the player has turned on "don't show again", it never comes back.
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
