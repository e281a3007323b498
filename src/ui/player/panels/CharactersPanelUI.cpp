#include "ui/player/panels/CharactersPanelUI.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/RecordErrorController.h"

namespace {

const engine::LayoutClass<CharactersPanelUI> charactersPanelClass{"CharactersPanelUI"};

/// The errors of the recording that is played; none if it does not show any.
const FrameRecordDiff* ShownErrors() {
    const RecordErrorController& errors = Grid::GMR->RecordErrorController();
    const MatchInfo* match = Grid::SEC->CurrentMatch.get();
    const bool areShown = match && match->IsReplay() && errors.IsDisplayError() && errors.LastFrameDiff();
    return areShown ? &*errors.LastFrameDiff() : nullptr;
}

std::string ErrorText(float position, float rotation) {
    return engine::Format("{0:F6} {1:F4}", position, rotation);
}

const engine::Transform* PanelPlaceOf(const Character& character) {
    return character.Body() ? &character.Body()->PanelPivot() : nullptr;
}

}  // namespace

std::string CharactersPanelUI::GetPanelInfo_RealtimeGame(const Character& character) {
    return engine::Format("{0}\n{1}", character.GameBehaviour()->GameState(),
                          character.AnimatedMovementSystem->GetMotionTimingInfo());
}

void CharactersPanelUI::OnLateFrame() {
    const engine::Ref<Character>&bottom = Grid::JDG->BottomPlayer, &top = Grid::JDG->TopPlayer;
    if (!IsUpdatePanels || !bottom || !top || !Grid::JDG->IsMatchPlaying()) {
        for (const auto& panel : {_playerInfoPanel, _opponentInfoPanle, _ballPanel}) panel->Object().SetActive(false);
        return;
    }

    const FrameRecordDiff* errors = ShownErrors();
    _playerInfoPanel->ShowAt(PanelPlaceOf(*bottom), errors ? ErrorText(errors->BottopCharacterPositionError,
                                                                       errors->BottomCharacterRotationError)
                                                           : GetPanelInfo_RealtimeGame(*bottom));
    _opponentInfoPanle->ShowAt(PanelPlaceOf(*top),
                               errors ? ErrorText(errors->TopCharacterPositionError, errors->TopCharacterRotationError)
                                      : GetPanelInfo_RealtimeGame(*top));

    const Ball* ball = errors ? Grid::BM->BallComponent() : nullptr;
    _ballPanel->ShowAt(ball ? &ball->Transform() : nullptr,
                       ball ? engine::Format("{0:F6}", errors->BallPositionError) : "");
}
