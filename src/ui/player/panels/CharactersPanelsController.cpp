#include "ui/player/panels/CharactersPanelsController.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "ui/player/panels/CharactersPanelUI.h"

const engine::LayoutClass<CharactersPanelsController> charactersPanelsControllerClass{"CharactersPanelsController"};

void CharactersPanelsController::OnLateFrame() {
    if (!CharactersPanelUI::IsUpdatePanels) {
        for (const auto& panel : {_bottomCharacterPanel, _topCharacterPanel, _ballPanel})
            panel->Object().SetActive(false);
        return;
    }
    const auto show = [](CharacterInfoUI& panel, const Character* character) {
        panel.ShowAt(character ? &character->RootTransform() : nullptr,
                     character ? character->AnimatedMovementSystem->GetMotionSpeedInfo() : "");
    };
    show(*_bottomCharacterPanel, Grid::JDG->BottomPlayer.Get());
    show(*_topCharacterPanel, Grid::JDG->TopPlayer.Get());

    const Ball* ball = Grid::BM->BallComponent();
    _ballPanel->ShowAt(ball ? &ball->Transform() : nullptr, ball ? ball->GetBallInfo() : "");
}
