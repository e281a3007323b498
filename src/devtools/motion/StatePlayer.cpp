#include "devtools/motion/StatePlayer.h"

#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"

using namespace AnimationUtils;

StatePlayer& StatePlayer::Create(BodyTypes bodyType, PlayerCourtSides side) {
    constexpr int SkinsOwnItem = -1;

    engine::SceneObject& object = engine::Scenes::Active().Create("State player");
    auto& character = object.Add<BaseCharacter>();
    character.SetBodyItems(bodyType, SkinsOwnItem, SkinsOwnItem, SkinsOwnItem);

    auto& player = object.Add<StatePlayer>();
    player._character = &character;
    player._side = side;
    player._equipment = &object.Add<CharacterEquipment>();
    player._equipment->Init(character);
    player._characterIK.Init(character);
    player.WhileAlive +=
        character.EndHitAnimation_E.Connect(&player._characterIK, &CharacterIKController::OnShotAnimationEnd);
    player.Animator().SetController(AnimatorControllers::Match());
    player.Place({});
    return player;
}

void StatePlayer::Play(MovementState state, const Settings& settings) {
    _state = state;

    const bool shakesHands = state == MovementState::Congratulations_1 || state == MovementState::Congratulation_2;
    _equipment->TakeRacquet(/*show*/ true, /*rightHand*/ !shakesHands);

    engine::Animator& animator = Animator();
    for (const engine::NameId direction :
         {DIRECTION_PARAMETR_HASH, DIRECTION_DISCRETE_PARAMETR_HASH, DIRECTION_DISAPOINTMENT_PARAMETR_HASH}) {
        animator.SetFloat(direction, settings.Direction);
    }
    animator.SetInt(ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH, GetAdjustmentShotSelectorParametrs(state));
    animator.SetLayerWeight(LEFT_HAND_LAYER_ID,
                            state == MovementState::WinShotForehand || state == MovementState::WinShotBackhand);

    const bool isMale = Body().Gender() == Data::Gender::Male;
    animator.CrossFade(engine::NameIdOf(MovementStateToStateName(state, isMale)), settings.FadeSeconds);

    if (const auto stroke = AnimatorControllers::Motions().StrokeOf(state)) {
        const float ballHeight = settings.BallHeight.value_or(stroke->Height);
        _characterIK.OnShotAnimationStart(state, {0, ballHeight, 0}, _side);
        _characterIK.BendForTheEye(state, ballHeight);
    }
}

void StatePlayer::Place(glm::vec3 position) {
    _characterIK.Reset();
    _character->SetPosition(position);
    Body().Transform().SetRotation(engine::Euler(0, _side == PlayerCourtSides::TopPlayer ? 180 : 0, 0));
    Play(MovementState::Ready);
    Animator().Update(0);
}

void StatePlayer::StepByHand() {
    OnStep();
    Animator().Update(engine::Clock::Step);
}

void StatePlayer::OnStep() {
    engine::Animator& animator = Animator();
    _layerInfo.Update(animator, BASE_LAYER_ID);
    animator.SetFloat(SHOT_SPEED_PARAMETR_HASH, animator.GetFloat(SPEED_CURVE_PARAMETR_HASH));
    _characterIK.FixedUpdateCallBack(_layerInfo, _state);
}

CharacterBody& StatePlayer::Body() const {
    return *_character->Body();
}

engine::Animator& StatePlayer::Animator() const {
    return Body().Animator();
}

const Racket& StatePlayer::HeldRacket() const {
    return *_equipment->CurrentRacquet();
}

glm::vec3 StatePlayer::Position() const {
    return Body().Transform().Position();
}
