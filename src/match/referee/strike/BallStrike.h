#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "match/physics/HitInfo.h"

class Area;
class Ball;
class Character;
class CharacterGameBehaviour;
class ShotCircle;
struct ShotPoint;

/// One strike, from the commanded shot point to the flying ball: it draws the real target, corrects it, hands the
/// record to the ball and tells everybody. The match behaviour makes one when the moment has come.
///
/// Replays depend on the order of the draws from the gameplay generator. A return draws
///     [power shot] [circle] net [lob height], then if the stroke is too weak [ring, ring] net, then [lob height];
/// a serve draws [circle] net.
class BallStrike {
public:
    static constexpr float FarthestBallFromRacket = 2;  // metres, across or in height

    /// The band of the circle, nearest to the striker, into which a stroke falls that is too weak for its target.
    static constexpr float WeakStrokeRingWidth = 0.3f;

    /// The character must have a next shot point.
    explicit BallStrike(Character& character);

    void ReturnHit(Ball& ball);
    void ServeHit();

    /// In height and across; how far it has flown past does not count.
    static bool IsNearRacket(const Character& character, glm::vec3 ballPosition);

    /// Whether a return to there could leave its shot circle, although it is aimed in.
    static bool IsShotPointCanMissButStillInCourt(const CharacterGameBehaviour& striker, const ShotPoint& shot);

private:
    struct Aim {
        glm::vec3 Target;
        float NetCorrection = 0;  // by how much it was moved away from the net
        bool IsCircleOutOfArea = false;
    };

    enum class Scatter { Disc, Ring };

    void SettleShotType();
    void DecidePower(HitInfo& hit);
    HitInfo AimReturn(HitInfo hit, const HitInfo& incoming, Scatter scatter);
    Aim CalcActualTargetShotPos(glm::vec3 start, Scatter scatter);

    /// Reflects a scattered point that is beyond a line about the planned one, back towards the middle of the court.
    glm::vec3 MirrorShotPosIsIfOutOfArea(glm::vec3 target) const;
    void CheckBallRacketDistanceAutobug(glm::vec3 ballPosition) const;

    Aim CalcActualServePos(glm::vec3 start);
    glm::vec3 GetShotStartPosition() const;

    glm::vec3 DrawTarget(glm::vec3 start, Scatter scatter);

    /// A target keeps clear of the net, the more the farther from it the striker stands.
    Aim CorrectShotPointWithNetBuffer(glm::vec3 point) const;

    HitInfo BeginRecord(glm::vec3 start, ShotHandTypes hand) const;

    /// Draws for the net.
    static HitInfo CompleteRecord(HitInfo hit, const Aim& aim);
    void Announce(const HitInfo& hit, glm::vec3 ballPosition, bool isServe) const;

    const Area& OtherHalf() const;
    const Area& ServiceBox() const;

    Character& _character;
    CharacterGameBehaviour& _behaviour;
    ShotCircle& _circle;
    const std::shared_ptr<ShotPoint> _shot;
    const PlayerCourtSides _side;
    const int _firstDraw;
};
