#include "recording/Record.h"

#include "recording/AnimationTransition.h"
#include "recording/JudgeTennisAction.h"

void Record::InitRecordPools() {
    JudgeTennisAction::InitPool(20);
    AnimationTransition::InitPool(200);
}

void Record::ResetRecordPools() {
    JudgeTennisAction::Pool->ReleaseAll();
    AnimationTransition::Pool->ReleaseAll();
}
