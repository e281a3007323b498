#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/types/SurfaceType.h"
#include "engine/base/Event.h"
#include "match/input/ShotPoint.h"
#include "match/referee/score/MatchLogicType.h"

class Character;
class CharacterGameBehaviour;
struct FreeHitsShotData;
struct MatchEndEventArgs;
struct MatchStartEventArgs;
struct SetHitPointEventArgs;
namespace engine {
class SceneObject;
}

/// The free practice: the player hits against the wall and never tires, and the last shot can be played again exactly,
/// saved and loaded. It is the referee's: `Grid::JDG->FreeHitsMatchController()`.
class FreeHitsMatchModeController {
public:
    /// Every rally opens with a serve, from that side and half. Otherwise the player opens with any stroke.
    bool IsUseServeMode = false;
    PlayerCourtSides ServingSide = PlayerCourtSides::BottomPlayer;
    bool IsServeFromRight = true;

    /// After each shot the player runs to the recovery marker.
    bool UseRecoveryForBottomCharacter = false;
    bool IsAllwaysUseFastRecovery = true;

    /// The ground on which a repeated shot bounces; at first the one of the club.
    ::SurfaceType SurfaceType = ::SurfaceType::Clay;
    ShotTypes ShotCirclePreviewShotType = ShotTypes::TopSpin;

    // For the referee and the characters

    /// A developer simulates the player's input, and so studies serves that nobody strikes.
    static inline bool IsShotSimulationActive = false;

    /// On for a free match, before its start is raised. It goes off with the match's end.
    void Subscribe(bool state);

    bool IsServing() const { return IsUseServeMode; }
    bool IsFirstHitInServe() const { return IsUseServeMode; }
    bool IsResetCharacterPositionsToSaved() const { return _isShotDataSaved && !IsUseServeMode; }
    MatchLogicType GetMatchLogicType() const;
    void SetCharactersToBeforeShotPositions(bool isApplyToBottomCharacter) const;
    /// While its own last ball is in play, a practising character opens no new rally.
    static bool CancelCharacterServeAnimation(const CharacterGameBehaviour& behaviour);

    // For the practice's panel. The next three report what keeps them from their work, change nothing and say false.

    /// Plays the last shot again, from the same places and with the same random numbers.
    bool RepeatLastShot(bool isApplyToBottomCharacter);
    bool SaveLastShotData(const std::string& path) const;
    /// Loads a shot from a file. It becomes the last shot, and its skills and tuning come into force.
    bool LoadShotData(const std::string& path);

    /// Whether there is a last shot, be it played or loaded.
    bool HasLastShot() const { return _lastShot.has_value(); }
    /// The player has commanded a shot in this match.
    bool IsShotDataSaved() const { return _isShotDataSaved; }
    /// Marks the place to which the player returns after a shot; none outside the practice.
    engine::SceneObject* RecoveryMarker() const { return _recoveryMarker.Get(); }

    bool UseShotCircleAndServeMiniGame() const { return _useShotCircleAndServeMiniGame; }
    void SetShotCircleAndServeMinigame(bool state);
    void PreviewShotCircleForTopPlayer() const;
    void StartFreeMotion() const;

private:
    struct LastShot {
        glm::vec3 BottomPosition, TopPosition;  // from the centre of the court
        ::ShotPoint ShotPoint;
        std::int32_t Seed, Iteration;
    };

    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchEnd(const MatchEndEventArgs& end);
    void OnSetHitPoint(const SetHitPointEventArgs& aim);
    void ApplyFreeHitsMode(bool state, Character& bottomCharacter, Character& topCharacter);

    bool RequirePractice() const;
    bool RequireLastShot() const;
    FreeHitsShotData DescribeLastShot() const;
    void Apply(const FreeHitsShotData& shot);

    engine::Connections _subscriptions;
    engine::Ref<engine::SceneObject> _recoveryMarker;
    std::optional<LastShot> _lastShot;
    bool _isShotDataSaved = false;
    bool _useShotCircleAndServeMiniGame = true;
};
