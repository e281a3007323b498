#include "presentation/club/people/ClubMemberCharacter.h"

#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"
#include "presentation/club/people/ClubAnimator.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/screens/main/QuickMatchWindow.h"

void ClubMemberCharacter::Template(engine::SceneObject& object) {
    ClubMemberCharacter& member = object.Add<ClubMemberCharacter>();
    member._characterEquipment = &object.Add<::CharacterEquipment>();
    object.Add<::FacialAnimationController>();
}

void ClubMemberCharacter::SetStandingClubState() {
    _characterEquipment->TakeRacquet(/*show*/ true);

    engine::Animator& animator = Body()->Animator();
    animator.SetInt(ClubAnimator::ClubId, static_cast<int>(ClubViewAnimations::Talk_1));
    animator.SetFloat(ClubAnimator::Offset, ClubAnimator::RandomOffset());
    animator.SetBool(ClubAnimator::ClosedHand, true);
}

void ClubMemberCharacter::SetSittingClubState() {
    Body()->Animator().ApplyRootMotion = false;
    ClubAnimator::Play(Body()->Animator(), ClubViewAnimations::BenchResting);
}

void ClubMemberCharacter::TurnToCamera() {
    engine::Animator& animator = Body()->Animator();
    if (Body()->Gender() == Data::Gender::Female) {
        ClubAnimator::Play(animator, ClubViewAnimations::Waiting);
        RootTransform().SetRotation(engine::Euler(0, 180, 0));
    } else {
        animator.ApplyRootMotion = true;
        RootTransform().SetPosition(engine::Flat(RootTransform().Position()));
        ClubAnimator::Play(animator, ClubViewAnimations::benchGetUp);
    }
}

void ClubMemberCharacter::SetGameMovement() {
    Body()->Animator().SetController(AnimatorControllers::Match());
}

void ClubMemberCharacter::OnClick() {
    if (IsQuickMatchOpponent) {
        UI::QuickMatch::QuickMatchWindow::Show();
    } else {
        UI::Club::ClubWindow::Show();
    }
}
