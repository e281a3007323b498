#include "ui/player/skills/SkillcapHintView.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI::Player {

const engine::LayoutClass<SkillcapHintView> skillcapHintViewClass{"SkillcapHintView"};

void SkillcapHintView::ShowFor(SkillListItem& target) {
    _target = &target;
    _skillName->Set(target.Skill().LocalizedName());
    _dontShowAgainToggle->Set(false);
    Object().SetActive(true);
}

void SkillcapHintView::Close() {
    if (!_target) return;

    Hide();
    if (!_dontShowAgainToggle->IsOn()) return;

    Grid::PLC->Hints().DontShowSkillcapPopup = true;
    Grid::PLC->SaveChangedHints();
}

void SkillcapHintView::Hide() {
    _target = nullptr;
    Object().SetActive(false);
}

}  // namespace UI::Player
