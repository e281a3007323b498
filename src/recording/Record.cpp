/*
 * Sets up the four pools for recorded parts and takes their parts back together, after which
 * pointers handed out earlier must no longer be used.
 */
#include "recording/Record.h"

#include "recording/AnimationFrame.h"
#include "recording/AnimationTransition.h"
#include "recording/JudgeTennisAction.h"
#include "recording/KeyPoint.h"

void Record::InitRecordPools() {
    KeyPoint::InitPool(3000);
    JudgeTennisAction::InitPool(20);
    AnimationTransition::InitPool(200);
    AnimationFrame::InitPool(3000);
}

void Record::ResetRecordPools() {
    KeyPoint::Pool->ReleaseAll();
    JudgeTennisAction::Pool->ReleaseAll();
    AnimationTransition::Pool->ReleaseAll();
    AnimationFrame::Pool->ReleaseAll();
}
