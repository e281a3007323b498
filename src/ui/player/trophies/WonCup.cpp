#include "ui/player/trophies/WonCup.h"

#include "competition/league/FinalPlace.h"
#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/catalogue/TournamentsData.h"
#include "data/rules/ProfileQueries.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "presentation/sound/SoundController.h"
#include "profile/controller/PlayerController.h"
#include "ui/player/trophies/Trophy.h"

namespace {

constexpr std::string_view CupOfLeagues = "Cup_Quick";
constexpr float CupHeight = 0.46f, Grip = 0.1f;  // metres; the fist holds it so far above its foot
constexpr float BehindTheWinner = 2;             // metres, so that no confetti hides a face

constexpr std::uint32_t ConfettiColors[] = {0xFFCB3D, 0xFFFFFF, 0x3DA5F2, 0xF2503D};

engine::ParticleSettings Confetti(engine::Color color) {
    return {.Burst = 24,
            .Rate = 14,
            .Origin = {0, 3.4f, 0},
            .Radius = 2.2f,
            .Speed = {0.2f, 1.2f},
            .Seconds = {2.5f, 4.5f},
            .Gravity = 2.2f,
            .Drag = 1.8f,
            .StartSize = 0.06f,
            .EndSize = 0.06f,
            .StartColor = color,
            .EndColor = color,
            .Streak = 0.05f};
}

/// Euler degrees of the left arm's bones. So high, the cup hides no face, however the winner cheers.
constexpr std::pair<engine::Bone, glm::vec3> RaisedArm[] = {
    {engine::Bone::LeftShoulder, {0, 14, 325}},  {engine::Bone::LeftUpperArm, {305, 37, 284}},
    {engine::Bone::LeftLowerArm, {345, 351, 3}}, {engine::Bone::LeftHand, {348, 348, 340}},
    {engine::Bone::LeftFingers, {0, 2, 78}},     {engine::Bone::LeftFingerTips, {0, 3, 97}},
    {engine::Bone::LeftThumb, {8, 12, 29}}};
constexpr float RaisingSeconds = 0.6f;

/// From the match ball until the next match.
bool IsMatchWon(MatchTypes type) {
    const Judge* judge = Grid::JDG;
    return judge && judge->IsMatchOfType(type) && judge->IsMatchEndTransition() && judge->CheckScoreForMatchEnd() &&
           IsBottom(judge->Score().GetLeadingPlayer());
}

const engine::LayoutClass<WonCupView> wonCupViewClass{"WonCupView"};

}  // namespace

const Data::TournamentScheduleRecord* WonCup::Tournament() {
    if (!IsMatchWon(MatchTypes::Tournament)) return nullptr;

    const auto& tournament = Grid::JDG->CurrentOrPreviousMatch()->Tournament;
    const auto& round = Grid::LGU->_fixture;
    const bool isFinal = tournament && round && round->day == tournament->Tournament->Rounds;
    return isFinal ? tournament.get() : nullptr;
}

std::int32_t WonCup::LeaguePlace() {
    if (!IsMatchWon(MatchTypes::League)) return 0;

    MatchStatisticsData outcome = *Grid::JDG->MatchStatistics();
    if (!Grid::JDG->IsTiebreakOnlyMacth() && !std::exchange(outcome.FullGame, true)) {
        outcome.AddGames(Grid::JDG->Score());  // the referee adds them a moment later
    }
    const std::int32_t place = FinalPlace::With(outcome);
    return Data::LeagueResult{.Place = place}.HasCup() ? place : 0;
}

void WonCup::Lift() {
    if (_lifted) return;

    if (const Data::TournamentScheduleRecord* tournament = Tournament()) {
        TakeInHand(tournament->Tournament->CupPrefab, [&](Trophy& cup) {
            const PlayerData& player = *Grid::PLC->PlayerData;
            cup.Init(*tournament->Tournament, player, player.LeagueLevel, Trophy::YearOf(*tournament));
        });
    } else if (const std::int32_t place = LeaguePlace(); place > 0) {
        LiftLeagueCup(Grid::LGU->League->Level, place);
    }
}

void WonCup::LiftLeagueCup(std::int32_t leagueLevel, std::int32_t place) {
    TakeInHand(CupOfLeagues, [&](Trophy& cup) { cup.InitForLeague(*Grid::PLC->PlayerData, leagueLevel, place); });
}

void WonCup::PutDown() {
    if (_lifted) engine::Destroy(_lifted->Object());
}

void WonCup::TakeInHand(std::string_view model, const std::function<void(Trophy&)>& prepare) {
    PutDown();
    engine::SceneObject& object = engine::Scenes::Active().Create("WonCup");
    Trophy* cup = Trophy::Make(object, model);
    if (!cup) return engine::Destroy(object);

    prepare(*cup);
    cup->SetEnabled(false);  // nobody turns it
    cup->Transform().SetLocalScale(glm::vec3(CupHeight));
    for (engine::SceneObject& part : cup->Object().Children()) part.Layer = engine::layer::Normal;

    _lifted = &object.Add<WonCup>();
    _lifted->LetConfettiRain();
    Grid::SND->PlayMatchSound(SoundController::MatchSoundType::LongApplause);
}

void WonCup::LetConfettiRain() {
    const glm::vec3 winner = Grid::CHM->PlayerCharacter()->RootTransform().Position();
    const glm::vec3 fromCamera = engine::Flat(winner - engine::Camera::Main()->Transform().Position());
    _confetti = &Object().CreateChild("Confetti");
    _confetti->Transform().SetPosition(winner + BehindTheWinner * glm::normalize(fromCamera));
    for (const std::uint32_t color : ConfettiColors) {
        auto& rain = _confetti->CreateChild("Rain").Add<engine::ParticleSystem>();
        rain.Settings = Confetti(engine::Color::Hex(color));
        rain.Play();
    }
}

void WonCup::EndConfetti() {
    if (_lifted && _lifted->_confetti) engine::Destroy(*_lifted->_confetti);
}

void WonCup::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect([this](const auto&) { engine::Destroy(Object()); });
    const Character* winner = Grid::CHM->PlayerCharacter();
    if (winner && winner->Body()) {
        WhileEnabled += winner->Body()->Animator().OnIkPass.Connect([this](engine::Animator& body, int) {
            const float share = engine::SmoothStep(0, 1, _raised);
            for (const auto& [bone, degrees] : RaisedArm) body.TurnBoneTowards(bone, degrees, share);
        });
    }
    OnLateFrame();  // the picture of this frame shows it too
}

void WonCup::OnLateFrame() {
    _raised = engine::MoveTowards(_raised, 1, engine::Time().RealDelta() / RaisingSeconds);
    const engine::Camera* camera = engine::Camera::Main();
    const Character* winner = Grid::CHM->PlayerCharacter();
    if (!winner || !winner->Body() || !camera) return;

    engine::Transform& cup = Object().Child(0)->Transform();
    cup.SetPosition(winner->Body()->HandPivotLeft().ShownPosition() - glm::vec3(0, Grip, 0));
    cup.SetRotation(engine::LookRotation(engine::Flat(camera->Transform().Position() - cup.Position())));
}

void WonCupView::OnEnable() {
    _body->SetActive(false);
    WonCup::Lift();  // without close-ups nobody has handed it over yet
    if (const Data::TournamentScheduleRecord* tournament = WonCup::Tournament()) Show(*tournament);
}

void WonCupView::Show(const Data::TournamentScheduleRecord& tournament) const {
    _cupLabel->Set(tournament.Tournament->LocalizedName());
    _placeLabel->Set(PlayerDataUtility::GetLocalizedPlace(1));
    _body->SetActive(true);
}
