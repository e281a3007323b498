#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <memory>
#include <optional>

#include "ai/AIAgent.h"
#include "core/session/OwnedFixedRoutine.h"
#include "engine/scene/SceneObject.h"
#include "match/character/motion/CharacterMotion.h"

struct MatchStartEventArgs;
struct NewServeEventArgs;

/// The scripted player, on either side: Character::WallAI. It serves, returns every ball to one of the court's fixed
/// points and walks back to its place. Lessons and the free practice set its switches while it plays.
///
/// Its choices come from engine::Random::Shared, which every gameplay draw seeds anew: a replay repeats them.
class WallAI : public AIAgent {
public:
    enum class TargetShotPointsType { MiddlePoints, SidePoints, FarSidePoints, CustomPoint, None };
    enum class RecoveryPointsType { BaselineCenter, NetCenter, Mixed, Custom };

    static constexpr float DEFAULT_SERVE_PRECISION = 1;
    static constexpr float DEFAULT_SERVE_POWER = 1;

    /// Only for the fixed order. At random it plays the middle and the side points.
    TargetShotPointsType TargetShotPointType = TargetShotPointsType::SidePoints;
    RecoveryPointsType RecoveryPointType = RecoveryPointsType::BaselineCenter;

    /// Markers that the player drags about in the free practice. Without the first, CustomShotPoint counts.
    engine::Ref<engine::SceneObject> CustomShotPointTransform, CustomRecoveryPointTransform;
    glm::vec3 CustomShotPoint;

    /// Metres from the middle, in place of the court's side points.
    std::optional<float> SideShotWidth;

    bool IsAutoServeEnabled = true;

    /// It opens a rally with a plain stroke.
    bool NoServeMode = false;

    bool IsUseFastRecovery = false;

    /// For beginners it recovers badly: in the first two points and in long rallies, or all the time.
    bool IsGameplayPhase = false;
    bool IsConstantWeakRecovery = false;

    /// In the fixed order it plays left, right, left, from the moment this is set.
    bool IsChooseDetermenisticActions() const { return _isChooseDetermenisticActions; }
    void SetChooseDetermenisticActions(bool isFixedOrder);

    void Serve();
    void SelectAndSetBallReturnPoint();
    void MoveToRecoveryPoint();

    /// To the custom recovery marker, which must be there.
    void FasMoveToRecoveryPoint();

    glm::vec3 GetCustomShotPoint() const;
    glm::vec3 GetBaselineCenterPoint() const;
    glm::vec3 GetNearNetCenterPoint() const;

    /// Behind an opponent who runs to that place.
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
