#include "match/referee/Judge.h"

#include "core/session/Grid.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/GameplayExtentions.h"
#include "presentation/EnviromentController.h"

const engine::Ref<Character>& Judge::GetCharacter(PlayerCourtSides side) const {
    return IsBottom(side) ? BottomPlayer : TopPlayer;
}

Area& Judge::GetTargetShotArea(PlayerCourtSides side, bool isServing) const {
    const CourtAreas& court = Grid::ENV->CourtAreas();
    if (!isServing) return court.GetAreaByCourtSide(Invert(side));
    if (IsBottom(side)) return IsServeFromRight() ? *court.TopLeftArea : *court.TopRightArea;
    return IsServeFromRight() ? *court.BottomRightArea : *court.BottomLeftArea;
}

bool Judge::IsBallPosInTargetArea(glm::vec3 target, PlayerCourtSides shotFromSide, bool isServing) const {
    return GetTargetShotArea(shotFromSide, isServing).ContainsInAreaBoxWithBallMargin(target);
}
