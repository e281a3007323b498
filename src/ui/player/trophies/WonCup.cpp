#include "ui/player/trophies/WonCup.h"

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/catalogue/TournamentsData.h"
#include "data/rules/ProfileQueries.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/Judge.h"
#include "presentation/sound/SoundController.h"
#include "profile/controller/PlayerController.h"
#include "ui/player/trophies/Trophy.h"

namespace {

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

const engine::LayoutClass<WonCupView> wonCupViewClass{"WonCupView"};

}  // namespace

const Data::TournamentScheduleRecord* WonCup::Tournament() {
    const Judge* judge = Grid::JDG;
    const auto match = judge ? judge->CurrentOrPreviousMatch() : nullptr;
    if (!match || match->Type != MatchTypes::Tournament || !match->Tournament || !judge->IsMatchEndTransition())
        return nullptr;

    const auto& round = Grid::LGU->_fixture;
    const bool isFinal = round && round->day == match->Tournament->Tournament->Rounds;
    const bool isWon = judge->CheckScoreForMatchEnd() && IsBottom(judge->Score().GetLeadingPlayer());
    return isFinal && isWon ? match->Tournament.get() : nullptr;
}

void WonCup::Lift() {
    const Data::TournamentScheduleRecord* tournament = Tournament();
    if (!tournament || _lifted) return;

    engine::SceneObject& object = engine::Scenes::Active().Create("WonCup");
    Trophy* cup = Trophy::Make(object, tournament->Tournament->CupPrefab);
    if (!cup) return engine::Destroy(object);

    const PlayerData& player = *Grid::PLC->PlayerData;
    cup->Init(*tournament->Tournament, player, player.LeagueLevel, Trophy::YearOf(*tournament));
    cup->SetEnabled(false);  // nobody turns it
    cup->Transform().SetLocalScale(glm::vec3(CupHeight));
    for (engine::SceneObject& part : cup->Object().Children()) part.Layer = engine::layer::Normal;

    _lifted = &object.Add<WonCup>();
    _lifted->LetConfettiRain();
    Grid::SND->PlayMatchSound(SoundController::MatchSoundType::LongApplause);
}

void WonCup::LetConfettiRain() {
    const glm::vec3 winner = Grid::JDG->BottomPlayer->RootTransform().Position();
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
    OnLateFrame();  // the picture of this frame shows it too
}

void WonCup::OnLateFrame() {
    const engine::Camera* camera = engine::Camera::Main();
    const engine::Ref<Character>& winner = Grid::JDG->BottomPlayer;
    if (!winner || !winner->Body() || !camera) return;

    engine::Transform& cup = Object().Child(0)->Transform();
    cup.SetPosition(winner->Body()->HandPivotLeft().ShownPosition() - glm::vec3(0, Grip, 0));
    cup.SetRotation(engine::LookRotation(engine::Flat(camera->Transform().Position() - cup.Position())));
}

void WonCupView::OnEnable() {
    _body->SetActive(false);
    const Data::TournamentScheduleRecord* tournament = WonCup::Tournament();
    if (!tournament) return;

    WonCup::Lift();  // without close-ups nobody has handed it over yet
    Show(*tournament);
}

void WonCupView::Show(const Data::TournamentScheduleRecord& tournament) const {
    _cupLabel->Set(tournament.Tournament->LocalizedName());
    _placeLabel->Set(PlayerDataUtility::GetLocalizedPlace(1));
    _body->SetActive(true);
}
