#include "tutorial/LessonPlayers.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"

Character& Tutorial::Player() {
    AutobugAssertation::IsNotNull(Grid::JDG->BottomPlayer, "bottomPlayer != null");
    return *Grid::JDG->BottomPlayer;
}

Character& Tutorial::Coach() {
    AutobugAssertation::IsNotNull(Grid::JDG->TopPlayer, "topPlayer != null");
    return *Grid::JDG->TopPlayer;
}
