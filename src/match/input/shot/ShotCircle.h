#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string>

#include "core/session/OwnedFixedRoutine.h"
#include "match/input/ShotPoint.h"
#include "match/input/shot/ShotCircleParametrs.h"
#include "presentation/indicators/ShotCircleUI.h"

class Area;
class Character;
namespace Data {
struct PlayerSkills;
}

/// The scatter around the target of a character's next shot: CharacterGameBehaviour::ShotCircle.
///
/// It opens with a radius that follows from skills, shot type, timing and stamina, shrinks while the character waits
/// for the ball, and at the strike the real target is drawn inside it. So who aims early may aim near the line.
class ShotCircle {
public:
    using ShotCircleModifierType = ::ShotCircleModifierType;
    using ScaleTypes = ::ShotCircleUI::ScaleTypes;

    ShotCircleParametrs Parametrs = ShotCircleParametrs::Default();

    void Init(Character& character) { _character = &character; }

    /// Opens the circle for a shot, with the radius that follows from the character's stamina; a serve takes no account
    /// of it. With `isStartColor` it is paler.
    void Activate(const ShotPoint& point) { Activate(point, /*isStartColor*/ true, ScaleTypes::FromZeroRadius); }
    void Activate(const ShotPoint& point, bool isStartColor, ScaleTypes scaleType);
    void Activate(const ShotPoint& point, float stamina, bool isStartColor = true,
                  ScaleTypes scaleType = ScaleTypes::FromZeroRadius);

    /// Draws the circle that the point would get, and leaves that of the planned shot as it is.
    void Preview(const ShotPoint& point);
    /// Ends a preview: the planned shot's circle is drawn again, or none if no shot is planned.
    void EndPreview();

    void Hide();
    /// Closes the circle at once, but leaves it in sight for `delay` more game seconds.
    void HideDelayed(float delay);
    void HideAndDestroy();
    void StopDelayedVisibilitySet() const;

    /// For developers: whether it may be drawn at all.
    bool DisplayShotCircle() const { return _displayShotCircle; }
    void SetDisplayShotCircle(bool isDisplayed);

    /// The drawn circle; none until it is first needed.
    ::ShotCircleUI* ShotCircleUI() const { return _shotCircleUI.Get(); }

    /// A timed shot does not shrink, and leaves a running shrink alone.
    void StartShotCircleShrinkingCoroutine(ShotTypes shotType, TimingState timing);
    void StopShrinking();

    /// For an aim that is steered: while it moves, the circle does not shrink.
    void UpdateShotCirclePosition(glm::vec3 position);
    void SetShotCirclePosition(glm::vec3 position);

    bool IsActive() const { return _isActive; }
    glm::vec3 Position() const { return _position; }
    float ShotCircleRadius() const { return _radius; }

    /// The character's share of stamina when the circle was opened.
    float NormalizedStaminaValue() const { return _normalizedStaminaValue; }

    /// Always false: low stamina does widen a circle, but no circle is marked for it.
    bool IsCurrentAndLastShotCircleWasModifiedWithStamina() const { return false; }

    /// The radius with which it would open now. It changes nothing, so a preview may ask in every frame.
    float CalcShotCircleRadius(const ShotPoint& point) const;
    float CalcShotCircleRadius(const ShotPoint& point, float stamina) const;
    float GetServeShotCircleRadiusForPrecision(float miniGamePrecision) const;

    /// Draws a target inside the circle, with one number of the gameplay generator.
    glm::vec3 GetRandomPosInShotCirle(glm::vec3 center) const;

    /// Draws a target in the circle's outer ring, in the quarter that faces the striker. Takes two numbers of the
    /// gameplay generator, or one when the ring is the whole disc.
    glm::vec3 GetrandomPosInShotCircleRing(glm::vec3 center, glm::vec3 ballStart, float ringWidth) const;

    /// The first of the circle's left, right and far points at which a ball would be out.
    std::optional<glm::vec3> FindPointOutOfAreaBox(glm::vec3 center, const Area& area) const;
    bool IsShotCircleOutOfAreaBox(glm::vec3 center, const Area& area) const {
        return FindPointOutOfAreaBox(center, area).has_value();
    }

    /// The share of the circle that lies outside the area.
    float CalcMissProbability(glm::vec3 center, const Area& area) const;

    std::string GetLog() const;

private:
    ::ShotCircleUI& View();
    void Draw(const ShotPoint& point, float radius, bool isStartColor, ScaleTypes scaleType);
    bool MayBeDrawn() const;

    float CalcLobRadius(TimingState timing, float stamina) const;
    float CalcRallyRadius(const Range& radii, ShotTypes shotType, TimingState timing, float stamina) const;
    float CalcUnplannedRadius(TimingState timing, float stamina) const;
    bool IsReturnUnplanned() const;

    float GetShotTypeModifier(ShotTypes shotType) const;
    float GetTimingRadiusModifier(TimingState timing) const;
    float GetLobTimingRadiusModifier(TimingState timing) const;
    float GetStaminaRadiusModifier(float stamina) const;

    engine::FixedRoutine Shrink(float endRadius);
    float CalcShrinkSpeed() const;

    const Data::PlayerSkills& Skills() const;
    float PrecisionLead() const;
    float Stamina() const;

    Character* _character = nullptr;
    OwnedFixedRoutine _shrinkFixedCoroutine;
    engine::Ref<::ShotCircleUI> _shotCircleUI;
    glm::vec3 _position;
    float _radius = 0;
    float _startShotCircleRadius = 0;
    float _normalizedStaminaValue = 0;
    bool _isActive = false;
    bool _isPreviewed = false;
    bool _displayShotCircle = true;
    bool _isShotCirclePositionUpdatedThisFrame = false;
};
