#include "match/physics/BallMotion.h"

#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/util/Vector3Utils.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "engine/scene/Scene.h"
#include "match/physics/Ball.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"

namespace {

constexpr float TrailFadeSeconds = 1;

const MatchInfo* CurrentMatch() {
    return Grid::SEC ? Grid::SEC->CurrentMatch.get() : nullptr;
}

}  // namespace

const engine::StaticReset BallMotion::_reset{[] {
    _ballSizeCoeff = DefaultBallSizeCoeff;
    BallFootprintCoeff = 1;
}};

void BallMotion::OnCreate() {
    V2_PhysicsBallMotionModel::BallPhysicsParameters = PhysicsParameters;
}

void BallMotion::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect(this, &BallMotion::OnMatchStart);
    WhileEnabled += Judge::NewServe_E.Connect(this, &BallMotion::OnNewServe);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &BallMotion::OnMatchEnd);
    WhileEnabled += V2_PhysicsBallMotion.BallOnGroundCollisionEvent.Connect(this, &BallMotion::OnBallOnGround);
    WhileEnabled += V2_PhysicsBallMotion.BallOnNetCollisionEvent.Connect(this, &BallMotion::OnBallOnNet);
}

void BallMotion::Strike(HitInfo& hit, StrikeOptions options) {
    if (options.CreateNewBall) {
        DestroyCurrentBall(/*immediately*/ true);
        _currentBall = &CreateBall(hit.StartPos);
    }
    _flight.Stop();

    _currentBall->InitWithBallPhysics(hit, V2_PhysicsBallMotion.CalculateStrikeParams(hit, options.IsClubViewShot));
    AutobugAssertation::IsTrue(IsActiveAndEnabled(), "BallMotion must be always active");
    if (options.StartFlight) {
        _flight = Start(V2_PhysicsBallMotionModel::StrikeCoroutine(_currentBall, _currentBall->Parametrs));
    }
}

void BallMotion::DestroyCurrentBall(bool immediately) {
    if (Grid::GMR && Grid::GMR->IsAnimationPlaybackAndPlaying()) {
        Grid::BugReporter->SendAutoReport("Destroy Ball During Animation Replay", DebugUtility::ExtractStackTrace());
    }
    DestoryCurrentFakeBall();
    _flight.Stop();
    if (_ballInstance) {
        if (!immediately) _ballInstance->ShowMesh(false);
        _ballInstance->DisableBall(immediately ? 0 : TrailFadeSeconds);
    }
    _currentBall = nullptr;
}

Ball& BallMotion::BallInstance() {
    // A child of the manager, so that it outlives the locations.
    if (!_ballInstance) _ballInstance = &engine::Instantiate<Ball>(Ball::Build, &Object());
    return *_ballInstance;
}

Ball& BallMotion::CreateBall(glm::vec3 position) {
    Ball& ball = BallInstance();
    ball.Object().SetActive(false);  // cancels the end of a ball whose trail is still fading
    ball.Object().SetActive(true);
    ball.Transform().SetPosition(position);
    ball.Transform().Snap();
    ball.SetBallAndTrailScale(_ballSizeCoeff);
    ball.Trail().SetEnabled(_useBallTrail);
    ball.ShowMesh(_isDisplayBall);
    return ball;
}

void BallMotion::CreateFakeBall(glm::vec3 position, CharacterBody* body, FakeBall::FakeBallBehaviourType behaviour) {
    DestoryCurrentFakeBall();

    const glm::vec3 scale(CurrentMatch() ? _ballSizeCoeff : ClubFakeBallScale);
    _currentFakeBall = &engine::Instantiate<FakeBall>(FakeBall::Build, nullptr, {.Position = position, .Scale = scale});
    _currentFakeBall->Init(body, behaviour);
    _currentFakeBall->Trail().SetEnabled(false);
}

void BallMotion::DestoryCurrentFakeBall() {
    if (_currentFakeBall) engine::Destroy(_currentFakeBall->Object());
}

void BallMotion::SetBallInstance() {
    Ball& ball = BallInstance();
    _currentBall = &ball;
    ball.Object().SetActive(false);
    ball.SetBallAndTrailScale(_ballSizeCoeff);
    ball.ShowMesh(true);
    ball.Trail().SetEnabled(true);
    ball.HitInfo.emplace();
}

glm::vec3 BallMotion::GetBallPositionAndSpeed() const {
    return _currentBall ? _currentBall->Position() : glm::vec3(0);
}

void BallMotion::SetBallPosition(glm::vec3 position) {
    if (Vector3Utils::Approximately(position, glm::vec3(0))) return DestroyCurrentBall(/*immediately*/ true);

    if (!_currentBall) _currentBall = &CreateBall(position);
    _currentBall->Transform().SetPosition(position);
}

void BallMotion::SetUseTrail(bool useTrail) {
    _useBallTrail = useTrail;
    if (_currentBall) _currentBall->Trail().SetEnabled(useTrail);
}

void BallMotion::SetDisplayBall(bool isDisplayed) {
    _isDisplayBall = isDisplayed;
    if (_currentBall) _currentBall->ShowMesh(isDisplayed);
}

void BallMotion::SetBallSize(float sizeCoeff) {
    _ballSizeCoeff = sizeCoeff;
    if (_currentBall) _currentBall->SetBallAndTrailScale(sizeCoeff);
}

void BallMotion::OnStep() {
    // The ball of a rally in the club may still be flying when its location is unloaded.
    if (_currentBall && !Grid::ENV->Club()) DestroyCurrentBall(/*immediately*/ true);
    if (!_currentBall) return;

    const glm::vec3 position = _currentBall->Position();
    if (Grid::ENV->CourtAreas().IsPositionInGameArea(position)) return;

    // No guard against repeats: the referee ignores the ball once the point is decided.
    BallOutOfGame_E.Raise({position, StrikingSide()});
}

void BallMotion::OnFrame() {
    // The serve ball of the club view has no place in a match that is about to begin.
    if (const MatchInfo* match = CurrentMatch(); match && !match->IsStarted) DestoryCurrentFakeBall();
}

void BallMotion::OnMatchStart() {
    DestroyCurrentBall(/*immediately*/ true);
    BallInstance().Object().SetActive(false);
}

void BallMotion::OnNewServe() {
    engine::Runner::StopAll(*this);
    DestroyCurrentBall(/*immediately*/ true);
}

void BallMotion::OnMatchEnd() {
    DestroyCurrentBall(/*immediately*/ true);
}

void BallMotion::OnBallOnGround(const glm::vec3& position) {
    if (!_currentBall) return;

    _currentBall->OnPreBounce();
    if (_currentBall) BallOnGround_E.Raise({position, StrikingSide()});
}

void BallMotion::OnBallOnNet(const glm::vec3& position) {
    if (_currentBall) BallOnNetCollision_E.Raise({position, StrikingSide()});
}

PlayerCourtSides BallMotion::StrikingSide() const {
    // A ball that was placed and not struck has none.
    return _currentBall->HitInfo ? _currentBall->HitInfo->ShotFromCourtSide : PlayerCourtSides::None;
}
