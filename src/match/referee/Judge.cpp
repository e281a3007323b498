#include "match/referee/Judge.h"

#include "core/session/Grid.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/GameplayExtentions.h"
#include "match/referee/MatchStatisticsData.h"
#include "presentation/EnviromentController.h"

Judge::Judge() : _matchStatistics(std::make_shared<MatchStatisticsData>()) {}

void Judge::OnStep() {}
void Judge::OnFrame() {}

const engine::Ref<Character>& Judge::GetCharacter(PlayerCourtSides side) const {
    return IsBottom(side) ? BottomPlayer : TopPlayer;
}

bool Judge::IsServeFromRight() const {
    if (ServeSideRule == ServeSideRules::NormalGame) return _matchLogic.ShouldServeFromRight();
    return ServeSideRule == ServeSideRules::RightSide;
}

Area& Judge::GetTargetShotArea(PlayerCourtSides side, bool isServing) const {
    const CourtAreas& court = Grid::ENV->CourtAreas();
    if (!isServing) return court.GetAreaByCourtSide(Invert(side));
    return ServePositions(court, ServeSide(), IsServeFromRight()).ServeTargetArea(side);
}

bool Judge::IsBallPosInTargetArea(glm::vec3 target, PlayerCourtSides shotFromSide, bool isServing) const {
    return GetTargetShotArea(shotFromSide, isServing).ContainsInAreaBoxWithBallMargin(target);
}
