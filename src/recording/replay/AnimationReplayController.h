#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"

class Character;
struct AnimationFrame;
struct AnimationTransition;
struct KeyPoint;
struct Record;
struct Score;

/// Shows a recording of the Animation format: nothing is simulated, the animators get the recorded parameters and
/// crossfades, and the sounds are played again. ActionReplayController places everybody and begins the serves.
/// `Grid::GMR->AnimationReplayController()` while such a recording plays.
class AnimationReplayController {
public:
    struct AnimationReplayScoreUpdateEventArgs {
        PlayerCourtSides Winner;  // see JudgeTennisAction::PointWinner
        const ::Score* Score;
        bool IsLastServe;
    };

    /// In place of the referee's Goal_E, in the step in which the point was decided.
    static inline engine::Event<const AnimationReplayScoreUpdateEventArgs&> AnimationReplayScoreUpdate_E;

    /// Switches off what moves characters and ball until it is destroyed; the recording must last as long.
    AnimationReplayController(const Record& record, Character& bottomCharacter, Character& topCharacter);
    ~AnimationReplayController();

    void AnimationPlayback(std::int32_t frameNumber);

    /// The place in the recording of the serve that is being shown. The last ball is the end of the match's last rally.
    std::size_t GetCurrentServeId(bool& isLastBall) const;

    /// Metres per second, over the last 0.3 s.
    float AverageSpeedBottomCharacter() const { return _bottomTrack.AverageSpeed(); }
    float AverageSpeedTopCharacter() const { return _topTrack.AverageSpeed(); }

private:
    /// A character's last places, the newest first.
    struct Track {
        std::vector<glm::vec3> Positions;

        void Add(glm::vec3 position);
        float AverageSpeed() const;
    };

    void SetSimulating(bool isSimulating) const;
    void OnNewServe();
    void LetBallFly();
    void ApplyFrame(const AnimationFrame& frame) const;
    void ApplyTransition(const AnimationTransition& transition) const;
    void BendSwing(const AnimationTransition& start) const;
    void AnnounceScore(std::int32_t frameNumber) const;

    const Record& _playingRecord;
    engine::Ref<Character> _bottomCharacter, _topCharacter;
    Track _bottomTrack, _topTrack;
    const KeyPoint* _playedKeyPoint = nullptr;  // of this step
    engine::Connections _subscriptions;
};
