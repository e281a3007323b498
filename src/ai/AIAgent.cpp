#include "ai/AIAgent.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"

int AIAgent::Lead() const {
    const Score& score = Grid::JDG->Score();
    const int lead = score.TopPlayerScore() - score.BottomPlayerScore();
    return IsBottom(_character->CourtSide()) ? -lead : lead;
}
