/*
 * Assembles a match's character from its components, decides who commands it and turns an agent's
 * actions into strokes, serves and runs. Template attaches the parts, and Init makes them ready in
 * a fixed order before the movement system is switched on. SetCommander is the one place where
 * control changes hands, be it at the start, by a touch of the court or from stored settings.
 * ExecuteAction passes each action on to the game behaviour or the movement system, which do the
 * work.
 */
#include "match/character/model/Character.h"

#include "ai/assistant/AssistantAI.h"
#include "ai/learning/PluginAI.h"
#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/Court.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/club/people/ClubAnimationEventSystem.h"
#include "presentation/club/people/ClubViewActivity.h"
#include "profile/controller/PlayerController.h"

namespace {

/// A perfect serve that an agent asks for with less power is taken for a swiped one.
constexpr float LeastPowerOfTappedServe = 0.9f;

// Only Slice and Lob are passed on as a chosen type; every other type goes in as None.
void AimStroke(CharacterGameBehaviour& behaviour, const TennisAction& stroke, glm::vec3 target) {
    const bool isChoice = stroke.ShotType == ShotTypes::Slice || stroke.ShotType == ShotTypes::Lob;
    const TimingState timing = stroke.ShotTiming;
    // PerfectServeSwipe is a timing of serves, so for a stroke its power is worked out as for
    // Perfect. The shot still keeps the timing that was asked for, set below.
    const float power = PlayerInputCharacterCommander::CalcSwipePowerModifier(
        timing == TimingState::PerfectServeSwipe ? TimingState::Perfect : timing);

    auto shot = std::make_shared<ShotPoint>(target, isChoice ? stroke.ShotType : ShotTypes::None, power,
                                            stroke.ShotCircleModifier);
    shot->ShotPointTiming = timing;
    behaviour.SetNextHitPoint(std::move(shot));
}

// The action's own power counts only if it has no timing; otherwise the timing decides. A Perfect
// serve with power 0.8 lies below 0.9, becomes PerfectServeSwipe and gets the power of that
// timing, not 0.8. With 0.95 it stays Perfect and gets the power of Perfect.
void AimServe(CharacterGameBehaviour& behaviour, const TennisAction& serve, glm::vec3 target) {
    const bool isSwiped = serve.ShotTiming == TimingState::Perfect && serve.Power < LeastPowerOfTappedServe;
    const TimingState timing = isSwiped ? TimingState::PerfectServeSwipe : serve.ShotTiming;
    const float power = timing == TimingState::None ? serve.Power : ServeGame::CalcServePowerForTiming(timing);
    behaviour.ServeHit(serve.Precision, power, target, timing, ShotInputType::Auto);
}

/// Reports an action that does not lie on the ground.
glm::vec3 GroundPointOf(const TennisAction& action) {
    if (!engine::Approximately(action.Position.y, 0)) {
        Grid::BugReporter->SendAutoReport("Agent Action Is Not On Ground",
                                          engine::Format("{0}\n{1}", action.ActionType, engine::CallStack().Text()));
    }
    // The report does not stop the action: it goes on with its point brought down to the ground.
    return engine::Flat(action.Position);
}

/// Breath for a rally: a usual one is hardly felt, and a long one is.
void SetStaminaCosts(CharacterGameBehaviour& behaviour) {
    StaminaController& stamina = behaviour.StaminaController();
    stamina.RESPONCE_STAMINA_REDUCE_MODIFIER = 0.2f;
    stamina.NEW_SERVE_STAMINA_MODIFIER = 7;
}

}  // namespace

// Parts attached with switchedOff wait for somebody to enable them: Init does so for the movement
// system, and SetCommander for the human's input and the WallAI. The pointers kept here are what
// the other methods use without checking, so a character has to be built by this recipe.
void Character::Template(engine::SceneObject& object) {
    const auto switchedOff = [](engine::Component& component) { component.SetEnabled(false); };

    object.Name = "Character";
    Character& character = object.Add<Character>();

    // The order of attaching is the order in which they are initialized.
    character.AnimatedMovementSystem = &object.Add<::AnimatedMovementSystem>(switchedOff);
    object.Add<MotionCycleController>(switchedOff);
    character.AutoAjustment = &object.Add<CharacterAutoAjustment>();
    character._autoServe = &object.Add<CharacterAutoServe>();
    character._characterGameBehaviour = &object.Add<CharacterGameBehaviour>(SetStaminaCosts);
    character.InputCommmander = &object.Add<PlayerInputCharacterCommander>(switchedOff);
    character.PluginAI = &object.Add<::PluginAI>();
    character._assistantAI = &object.Add<::AssistantAI>(switchedOff);
    character.WallAI = &object.Add<::WallAI>(switchedOff);
    character._characterEquipment = &object.Add<CharacterEquipment>();
    object.Add<::FacialAnimationController>();
}

// The base comes first, because it makes the body. The court side is set next, since CourtSide
// reads it from the game behaviour and both the components' Init and the event in SetCommander may
// need it. The movement system is enabled last, when all the parts know their character.
void Character::Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, bool isAI,
                     PlayerCourtSides courtSide) {
    BaseCharacter::Init(std::move(playerData), name, courtSide);
    _characterGameBehaviour->CharacterCourtSide = courtSide;

    for (engine::Component& component : Object().Components()) {
        if (auto* part = dynamic_cast<CharacterComponent*>(&component)) part->Init(*this);
    }
    // An AI starts as WallAI. PluginAI takes over only through a later SetCommander, for instance
    // from stored settings.
    SetCommander(isAI ? CommanderTypes::WallAI : CommanderTypes::Human);

    AnimatedMovementSystem->SetEnabled(true);
    _characterMotion = AnimatedMovementSystem;
}

// These events are static, so every enabled character hears them, not only the one concerned. A
// handler that is meant for one side must check the side itself, as OnCourtTouching does.
void Character::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect(this, &Character::OnMatchStart);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &Character::OnMatchEnd);
    WhileEnabled += Court::CourtTouching.Connect(this, &Character::OnCourtTouching);
}

/// The player takes the racket back from the agent by touching the court, and the touch is their first command.
void Character::OnCourtTouching() {
    // Touches change nothing while a human or the WallAI is in command, so only the first touch
    // after the agent has taken over switches.
    if (CourtSide() != PlayerCourtSides::BottomPlayer || _commanderType != CommanderTypes::PluginAI) return;
    if (Grid::PLC->IsRtBotAccount()) return;

    SetCommander(CommanderTypes::Human);
    // The agent stays enabled under a human commander, and this flag lets it learn from what the
    // human now does.
    PluginAI->IsLearningFromHuman = true;
}

/// A swipe that starts on the player's own body must reach the court.
void Character::OnMatchStart(const MatchStartEventArgs& start) {
    // In a Free match the collider stays on, so the body can still be clicked and OnClick raised.
    // OnMatchEnd switches it on again after any kind of match.
    if (Body() && start.Matchtype != MatchTypes::Free) Body()->Collider().SetEnabled(false);
}

void Character::OnMatchEnd() {
    if (Body()) Body()->Collider().SetEnabled(true);
}

// Replaces the base's empty handler, which BaseCharacter links to the collider of whichever body
// is present. Without a manager or an activity the event carries None.
void Character::OnClick() {
    const ClubViewActivity* activity = Grid::CHM ? Grid::CHM->ClubViewActivity.get() : nullptr;
    CharacterClicked.Raise(
        {this, Transform().Position(), activity ? activity->ActivityType : ClubViewActivities::None});
}

ClubAnimationEventSystem* Character::ActivityAnimationController() const {
    return Body() ? Body()->Object().Get<ClubAnimationEventSystem>() : nullptr;
}

PlayerCourtSides Character::CourtSide() const {
    return _characterGameBehaviour->CharacterCourtSide;
}

// Not const, because PlayerData may have to make an empty profile first.
float Character::RunningSpeed() {
    return PlayerData()->FinalSkills.GetPhysicalValue(SkillPointType::Speed);
}

// Switches all the commanders in one go, so that at most one of them acts. From Human to PluginAI,
// say, the input is disabled, the WallAI stays off and the agent, enabled all along, begins to
// act. A call with the type already in force goes through the same steps and raises the event too.
void Character::SetCommander(CommanderTypes commanderType) {
    const CommanderTypes old = std::exchange(_commanderType, commanderType);

    // The agent also learns while another is in charge. A replay may have switched it off.
    PluginAI->SetEnabled(true);
    PluginAI->SetActing(commanderType == CommanderTypes::PluginAI);
    WallAI->SetEnabled(commanderType == CommanderTypes::WallAI);
    InputCommmander->SetEnabled(commanderType == CommanderTypes::Human);
    // Raised after all the switches, so listeners find the new commander at work. The old type was
    // saved above, before it was overwritten.
    CommanderSet_E.Raise({commanderType, old, CourtSide()});
}

// Null for a type that has no commander here, so callers must be ready for that.
CharacterCommander* Character::GetCharacterCommander(CommanderTypes commanderType) const {
    if (commanderType == CommanderTypes::Human) return InputCommmander;
    if (commanderType == CommanderTypes::PluginAI) return PluginAI;
    return commanderType == CommanderTypes::WallAI ? WallAI : nullptr;
}

// Strokes and serves are recognized by the action's own tests, the rest by its type; an action
// that fits no branch is ignored. The position is checked only where it is used, so a power shot
// is never reported for its height.
void Character::ExecuteAction(const TennisAction& action) {
    if (action.IsNonServeHitPoint()) {
        AimStroke(*_characterGameBehaviour, action, GroundPointOf(action));
    } else if (action.IsServeHitPoint()) {
        AimServe(*_characterGameBehaviour, action, GroundPointOf(action));
    } else if (action.ActionType == ActionsType::ActivatePowerShot) {
        _characterGameBehaviour->PowerShotController().ForceActivatePowerShot();
    } else if (action.ActionType == ActionsType::SetMovePoint) {
        // The point is corrected for the net before the run is ordered, so the character may head
        // for another place than the agent named.
        const glm::vec3 target = Motion()->CorrectPointWithNetBuffer(GroundPointOf(action), /*additionalShift*/ 0);
        Motion()->SetMovePoint({.Target = target, .IsFastMotion = action.IsFastMotion});
    }
}

// The counterpart of SetCharacterSettings: a field added to one needs its line in the other, or it
// is lost when settings are carried over.
CharacterSettings Character::GetCharacterSettings() const {
    return {.CommanderType = _commanderType,
            .IsLearning = PluginAI->IsLearningFromHuman,
            .IsAILogging = PluginAI->IsLoggingEnable(),
            .IsCoordGeneralization = PluginAI->IsCoordGeneralization(),
            .UseShotCircle = _characterGameBehaviour->IsUseShotCircle,
            .Knowledge = PluginAI->GetKnowledgeData()};
}

void Character::SetCharacterSettings(const CharacterSettings& settings) {
    // Raises CommanderSet_E at once, so its listeners still see the former learning, logging and
    // shot circle settings. The lines below then replace these.
    SetCommander(settings.CommanderType);
    PluginAI->IsLearningFromHuman = settings.IsLearning;
    PluginAI->EnableLogging(settings.IsAILogging);
    PluginAI->EnableCoordGeneralizer(settings.IsCoordGeneralization);
    // Only the primary part of the knowledge is taken over, as what the agent starts from.
    PluginAI->InitialtKnowledge = settings.Knowledge.Primary;
    _characterGameBehaviour->IsUseShotCircle = settings.UseShotCircle;
}
