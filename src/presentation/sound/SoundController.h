#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/SoundClip.h"

namespace engine {
class SoundSource;
}
struct GoalEventArgs;
struct HitBallEventArgs;
struct ServeStatisticsData;

/// Owns every sound of the game: ambience and music outside matches, ball and applause in them, and the interface's
/// clicks. It only listens, and picks by cosmetic chance, so no match depends on it. There is one: Grid::SND.
class SoundController : public engine::Component {
public:
    /// Flags. Recordings store their numbers.
    enum class MatchSoundType : std::int32_t {
        None = 0,
        BallBounce = 1,
        BallHit = 2,
        Applause = 4,
        StrongApplause = 8,
        LongApplause = 16
    };

    friend constexpr MatchSoundType operator|(MatchSoundType a, MatchSoundType b) {
        return static_cast<MatchSoundType>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
    }

    struct MatchSoundEventArgs {
        MatchSoundType SoundType;
    };

    /// Raised for every PlayMatchSound, heard or not, so that a replay can play the sound again.
    static inline engine::Event<const MatchSoundEventArgs&> MatchSound_E;

    /// The preferences of the two volumes, 0 to 1. The options write them; they are read before the first frame.
    static constexpr const char* MusicVolumeKey = "OptionsMusicValue";
    static constexpr const char* SoundVolumeKey = "OptionsSoundValue";

    engine::Ref<engine::SceneObject> Listner;
    engine::Ref<engine::SoundSource> Ambience, Music, HitAndBounce;
    /// HitSounds are those of the last stroke, and after a match, for its replays, the usual ones.
    std::vector<engine::Clip> HitSounds, BounceSounds, ApplauseSounds, StrongApplauseSounds;

    void SetMusicVolume(float musicValue);
    /// Sets the volume of everything but the music.
    void SetSoundVolume(float soundValue);

    /// Whether the ball is heard from where it is.
    bool UseSoundPositioning() const { return _useSoundPositioning; }
    void SetUseSoundPositioning(bool use);
    /// Switches the positioning for now, without storing the choice.
    void SetSoundPositioning(bool state);

    /// Starts ambience and music, the music at a random point; or stops the one and fades out the other.
    void ActivateMusic(bool isPlayMusic);
    void ActivateMusicAtTime(bool isPlayMusic, double timeMark);

    /// Bounce and hit share a source, and so do the three applauses: the later flag replaces the earlier.
    void PlayMatchSound(MatchSoundType soundType, std::optional<glm::vec3> position = {});
    static void PlaySound(std::span<const engine::Clip> clips, engine::SoundSource& source,
                          std::optional<glm::vec3> position = {});

    void PlayButtonClick();
    void PlayUIClip(const engine::Clip& clip);

    /// The applause for a point that did not decide the match.
    static MatchSoundType ApplauseFor(std::int32_t serveScore, const ServeStatisticsData& serve);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnStart() override;

private:
    void OnClubLoaded();
    void OnMatchStart();
    void OnMatchEnd();
    void OnHitBall(const HitBallEventArgs& hit);
    void OnBallOnGround(glm::vec3 position);
    void OnGoal(const GoalEventArgs& goal);

    engine::SoundSource& AddSource(const char* name);
    void MoveListenerToPlayer();
    const std::vector<engine::Clip>& HitSoundsOf(const HitBallEventArgs& hit) const;
    void ChooseBounceSounds();
    engine::Routine FadeOutMusic();

    engine::Ref<engine::SoundSource> _uiAudioSource, _applasue;
    std::vector<engine::Clip> _usualHitSounds, _softHitSounds, _hardHitSounds, _powerHitSounds;
    std::vector<engine::Clip> _buttonClickClips, _longApplauseSounds;

    bool _isFirstClubLoad = true, _useSoundPositioning = true;
    int _bouncesSinceHit = 0;
    engine::Handle _musicFade;
    float _musicVolume = 1;
};
