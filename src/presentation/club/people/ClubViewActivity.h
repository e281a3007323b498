#pragma once

#include <array>
#include <optional>

#include "presentation/club/people/CharacterClubViewActivity.h"

enum class SkillCategory;

/// Keeps the player's character and the second one busy behind the menus: it places them in the club, gives them
/// their animations, and turns them to the camera for a close-up. The current one is `Grid::CHM->ClubViewActivity`.
///
/// CloseUpEnd and PlayLeaguePreMatchAnimations may put another activity in its place, so call them through a copy of
/// that pointer.
class ClubViewActivity {
public:
    static constexpr std::array RestActivities{ClubViewActivities::LeagueBoardTalk, ClubViewActivities::BenchAndBoard,
                                               ClubViewActivities::BothSitting};
    static constexpr std::array BaselineActivities{ClubViewActivities::BaseLineTalk, ClubViewActivities::ShotTraining,
                                                   ClubViewActivities::ServeTraining,
                                                   ClubViewActivities::ServeSimulation};

    /// What the two do when the player comes to the club: mostly, practise what he has trained last.
    static ClubViewActivities ChooseForClub(SkillCategory lastUpgraded);

    explicit ClubViewActivity(ClubViewActivities type) : ActivityType(type) {}

    const ClubViewActivities ActivityType;

    /// Places and animates both. A club must be loaded.
    void ApplyActivity(Character& player, Character& opponent);
    /// To be called when the characters go to the court: the activity leaves them alone.
    void Deactivate() { _isActive = false; }

    /// Called in every physics step outside matches: puts back whoever has left his place.
    void FixedUpdateCallback();
    void ResetBottomPlayerPositionIfNeeded();

    /// A close-up or a skill's preview is on, and nobody is put back.
    bool IsCloseUp() const { return _isCloseUp; }
    /// Whether the last close-up was one of the player's character.
    bool IsCloseUpToPlayerCharacter() const { return _isCloseUpToPlayerCharacter; }

    void CloseUpStart(Character& character);
    /// The two go back to their activity, or practise what was upgraded in the meantime.
    void CloseUpEnd(Character& player, Character& opponent);
    /// Does nothing while the character is getting up from a bench.
    void SkillMenuAnimation(Character& character, bool takeRacquet, ClubViewAnimations animation);

    /// Both face the camera and wait for the match: where they are, or at the two ends of the court.
    void PlayPreMatchAnimations();
    static void PlayLeaguePreMatchAnimations();

private:
    void SetPart(Character& character, const CharacterClubViewActivity& part) const;
    void KeepInPlace(Character& character, const CharacterClubViewActivity& part, float limit) const;
    void TurnToCamera(Character& character) const;
    std::optional<ClubViewActivities> PracticeAfter(SkillCategory upgraded) const;

    bool _isActive = false;
    bool _isCloseUp = false, _isCloseUpToPlayerCharacter = false;
    CharacterClubViewActivity _playerActivity, _opponentActivity;
    std::optional<ClubViewActivities> _oldActivity;  // the current one after the last close-up
};
