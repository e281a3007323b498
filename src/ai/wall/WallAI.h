#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <memory>

#include "ai/AIAgent.h"
#include "core/session/OwnedFixedRoutine.h"
#include "engine/scene/SceneObject.h"
#include "match/character/motion/CharacterMotion.h"

struct MatchStartEventArgs;
struct NewServeEventArgs;

/// A simple scripted player, on either side: Character::WallAI. It serves, returns every ball to one of the court's
/// fixed points and walks back to its place. Lessons and the free practice change its settings while it plays.
///
/// Its choices come from engine::Random::Shared, which every gameplay draw seeds anew, so a replay repeats them.
class WallAI : public AIAgent {
public:
    enum class TargetShotPointsType { MiddlePoints, SidePoints, FarSidePoints, CustomPoint, None };
    enum class RecoveryPointsType { BaselineCenter, NetCenter, Mixed, Custom };

    static constexpr float DEFAULT_SERVE_PRECISION = 1;
    static constexpr float DEFAULT_SERVE_POWER = 1;

    /// Used only with the fixed order of targets. With targets by chance it plays to the middle and the side points.
    TargetShotPointsType TargetShotPointType = TargetShotPointsType::SidePoints;
    RecoveryPointsType RecoveryPointType = RecoveryPointsType::BaselineCenter;

    /// Markers that the player can move in the free practice. Without the first one, CustomShotPoint is used.
    engine::Ref<engine::SceneObject> CustomShotPointTransform, CustomRecoveryPointTransform;
    glm::vec3 CustomShotPoint;

    bool IsAutoServeEnabled = true;

    /// When true, it opens a rally with a plain stroke instead of a serve.
    bool NoServeMode = false;

    bool IsUseFastRecovery = false;

    /// To help beginners it runs back badly: in the first two points and in long rallies, or all the time.
    bool IsGameplayPhase = false;
    bool IsConstantWeakRecovery = false;

    /// With the fixed order it plays to the left, the right, the left and so on, beginning when this is set.
    bool IsChooseDetermenisticActions() const { return _isChooseDetermenisticActions; }
    void SetChooseDetermenisticActions(bool isFixedOrder);

    void Serve();
    void SelectAndSetBallReturnPoint();
    void MoveToRecoveryPoint();

    /// Runs fast to the custom recovery marker, which must exist.
    void FasMoveToRecoveryPoint();

    glm::vec3 GetCustomShotPoint() const;
    glm::vec3 GetBaselineCenterPoint() const;
    glm::vec3 GetNearNetCenterPoint() const;

    /// A target behind an opponent who is running to that place.
    glm::vec3 CalcOpponentRecoveryShotPos(glm::vec3 opponentTarget) const;

    void SetCommanderActivity() override;

protected:
    void OnEnable() override;
    void OnDisable() override { StopServing(); }

private:
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchEnd();
    void OnNewServe(const NewServeEventArgs& serve);
    void OnBallHit(const HitBallEventArgs& hit);
    void OnSetMovePoint(const CharacterMotion::SetMovePointEventArgs& move);

    engine::FixedRoutine ServeAndRecover();
    void StopServing();
    void AimAt(glm::vec3 target);

    glm::vec3 GetNextShotPoint();
    glm::vec3 GetRandomShotPointFromMiddleAndSidePoints() const;
    glm::vec3 GetMiddleShotPoint() const;
    glm::vec3 GetSideShotPoint() const;
    glm::vec3 GetFarSideShotPoint() const;
    bool ChooseRight() const;

    glm::vec3 ChooseRecoveryPoint() const;
    bool ChooseNet() const;
    bool IsWeakRecovery() const;

    bool IsBottom() const;

    OwnedFixedRoutine _serveCoroutine;
    bool _isChooseDetermenisticActions = false;
    std::uint32_t _shotCount = 0;
    int _recoveryInServeCount = 0;
};
