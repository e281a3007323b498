/*
 * Two overlay panels for the characters' movement in a match. The first one only shows: its
 * Refresh copies texts from the chosen player's movement system into labels, and an event supplies
 * the last planned return. The second one changes settings through pairs of Chosen and Choose
 * functions, which read from the bottom player and write to both. In these pairs, 0 means that
 * nothing is forced.
 */
#include "devtools/match/MovementPanels.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "devtools/menu/BothCharacters.h"
#include "devtools/menu/EnumOptions.h"
#include "engine/animation/Animator.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/AnimatedMovementSystem.h"

namespace {

using enum MovementState;

// The order matters: the dropdown lists these after its option 0, so option n is Emotions[n - 1].
constexpr std::array Emotions{Relaxed_1,       Relaxed_2, Relaxed_3, Relaxed_4,          WinShotForehand,
                              WinShotBackhand, WinMatch,  LoseMatch, WinMatchHandWaving, None};

/// Reads a setting from the bottom player. Both players always have the same.
template <class Read> auto ReadFromPlayer(Read read) {
    return [read] {
        // The player is looked up at each call, not when the panel is built. Without one, the
        // result is the type's empty value, 0 or false, which reads as a setting that is off.
        const Character* player = BothCharacters()[0];
        return player ? read(*player) : decltype(read(*player)){};
    };
}

template <class Write> auto WriteToBoth(Write write) {
    // The value's type is left open so that one wrapper serves options, heights and switches. A
    // missing character is skipped, and the other still gets the value.
    return [write](auto value) {
        for (const Character* player : BothCharacters()) {
            if (player) write(*player, value);
        }
    };
}

/// The place of the emotion in the list, from 1; 0 if the match chooses it.
int ChosenEmotion(const Character& player) {
    const MotionCycleController& planner = player.AnimatedMovementSystem->MotionCycleController();
    if (!planner.UseCustomAfteropintAnimation) return 0;
    // WinMatch is at index 6, so it gives 7; the added 1 keeps 0 free for the match's own choice.
    return static_cast<int>(std::ranges::find(Emotions, planner.CustomAfterpointAnimation) - Emotions.begin()) + 1;
}

void ChooseEmotion(const Character& player, int option) {
    MotionCycleController& planner = player.AnimatedMovementSystem->MotionCycleController();
    // Option 0 only lowers the flag and leaves the stored emotion as it was. Option 7 stores
    // Emotions.at(6), which is WinMatch, so this undoes ChosenEmotion exactly.
    planner.UseCustomAfteropintAnimation = option > 0;
    if (option > 0) planner.CustomAfterpointAnimation = Emotions.at(option - 1);
}

int ChosenSwing(const Character& player) {
    const CharacterAutoAjustment& returns = *player.AutoAjustment;
    // Here the option is the enum's own number, with no list in between. The dropdown therefore
    // has to show the swings in the order of their numbers, starting from 0.
    return returns.UseCustomAdjustmentShot ? static_cast<int>(returns.CustomAdjustmentShotType) : 0;
}

void ChooseSwing(const Character& player, int option) {
    player.AutoAjustment->UseCustomAdjustmentShot = option > 0;
    if (option > 0) player.AutoAjustment->CustomAdjustmentShotType = static_cast<AdjustmentShotTypes>(option);
}

float ChosenReturnHeight(const Character& player) {
    const CharacterAutoAjustment& returns = *player.AutoAjustment;
    return returns.UseCustomAfterbaunceReturnHeight ? returns.CustomAfterbounceReturnHeight : 0;
}

void ChooseReturnHeight(const Character& player, float height) {
    // Zero and negative heights both hand the choice back. The old height stays stored but is not
    // read while the flag is down.
    player.AutoAjustment->UseCustomAfterbaunceReturnHeight = height > 0;
    if (height > 0) player.AutoAjustment->CustomAfterbounceReturnHeight = height;
}

}  // namespace

MovementPanel::MovementPanel()
    : OverlayPanel("Match", "Movement", {&Player, &Motion, &LastFade, &Animator, &Bend, &LastReturn, &Played}) {
    WhileAlive += CharacterAutoAjustment::AutoAdjustment_E.Connect([this](const AutoAdjustmentEventArgs& plan) {
        // Events arrive while the panel is hidden too, but the log text is only built when it is
        // shown. A plan made in the meantime is not caught up on. Index 0 is the bottom player, as
        // in the Player dropdown.
        if (IsShown()) _lastReturns[IsBottom(plan.CourtSide) ? 0 : 1] = plan.AdjustmentCalculationArgs.GetLog();
    });
}

void MovementPanel::Refresh() {
    const Character* player = BothCharacters().at(Player.Value());
    // A character can exist without a body or with another animator controller, for instance
    // outside a rally. The tests run from left to right, so a missing player or body is never
    // dereferenced.
    const bool isOnCourt =
        player && player->Body() && player->Body()->Animator().Controller() == AnimatorControllers::Match();
    // All labels are emptied before the early return, so no text of an earlier player or match
    // stays on screen.
    for (auto* label : {&Motion, &LastFade, &Animator, &Bend, &LastReturn, &Played}) label->Text.clear();
    if (!isOnCourt) return;

    AnimatedMovementSystem& movement = *player->AnimatedMovementSystem;
    Motion.Text = movement.GetMotionInfo();
    LastFade.Text = movement.GetTransitionInfo();
    Animator.Text = movement.GetAnimatorInfo();
    Bend.Text = movement.CharacterIK().GetIKLog();
    LastReturn.Text = _lastReturns.at(Player.Value());
    Played.Text = movement.AnimationStatistics().GetStatistics();
}

MovementRulesPanel::MovementRulesPanel()
    : OverlayPanel("Match", "Swings and runs",
                   {&Swing, &Emotion, &ReturnHeight, &ServeDelay, &SprintCurve, &StopFromSprint, &AllPoints}) {
    Swing.Options = OptionsOf<AdjustmentShotTypes>();
    // Option 0 switches the custom swing off in ChooseSwing, so the first name is replaced by what
    // it does here.
    Swing.Options.front() = "As planned";
    Emotion.Options = {"As the match goes"};
    for (const MovementState emotion : Emotions) Emotion.Options.emplace_back(engine::ToText(emotion));

    Bind(Swing, ReadFromPlayer(ChosenSwing), WriteToBoth(ChooseSwing));
    Bind(Emotion, ReadFromPlayer(ChosenEmotion), WriteToBoth(ChooseEmotion));
    BindNumber(ReturnHeight, "0.##", ReadFromPlayer(ChosenReturnHeight), WriteToBoth(ChooseReturnHeight));
    BindNumber(ServeDelay, "0.##", CharacterAutoAjustment::SERVE_SHOT_GAMEPLAY_DELAY);

    // The return type must be written out: without the reference, the lambda would return a copy
    // and the writes below would be lost. The callbacks capture it by value because this
    // constructor's locals are gone when they run.
    const auto planner = [](const Character& player) -> MotionCycleController& {
        return player.AnimatedMovementSystem->MotionCycleController();
    };
    Bind(SprintCurve, ReadFromPlayer([=](const Character& player) { return planner(player).UseSprintCurve; }),
         WriteToBoth([=](const Character& player, bool isOn) { planner(player).UseSprintCurve = isOn; }));
    Bind(StopFromSprint, CharacterAutoAjustment::UseStopFromSprintAnimation);
    Bind(AllPoints, CharacterAutoAjustment::CalculateAllPossibleAdjustmentPoints);
}
