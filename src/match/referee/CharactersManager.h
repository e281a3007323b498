#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/runtime/StepOrder.h"
#include "core/types/BodyTypes.h"
#include "core/types/ClubViewActivities.h"
#include "core/types/ClubViewAnimations.h"
#include "core/types/PlayerCourtSides.h"
#include "data/profile/CharacterParams.h"
#include "engine/scene/Component.h"
#include "match/character/model/CharacterSettings.h"
#include "presentation/club/people/ClubMembersCharacterManager.h"

class Character;
class ClubViewActivity;
struct PlayerData;
namespace Data {
struct ClanInfo;
struct CoachInfo;
struct PlayerAgent;
}  // namespace Data

/// Owns the two characters of the game, Grid::CHM: the player's, who plays from the bottom side, and the second one,
/// who is the coach in the club and the opponent in a match. It takes them from the club to the court and back.
class CharactersManager : public engine::Component {
public:
    struct ActivityEventArgs {
        ClubViewActivities ClubActivity;
    };

    /// Raised for each character that a club activity has put in its place.
    static inline engine::Event<const ActivityEventArgs&> ActivityAppliedEvent;

    /// What the two do in the club; none before InitClubState. Whoever replaces it applies the new one.
    std::shared_ptr<::ClubViewActivity> ClubViewActivity;
    /// A developer's choice of the blend tree that `MergePlayAnimationsTest` plays.
    std::string StepTypeText;

    ClubMembersCharacterManager& ClubMembersCharactersManager() { return _clubMembersCharactersManager; }

    /// None before InitClubState.
    Character* PlayerCharacter() const;
    Character* OpponentCharacter() const;

    /// Creates the player's character and the coach, both in the club. The character shares the profile, and so is
    /// dressed anew in whatever has been bought or coloured since.
    void InitClubState(const std::shared_ptr<PlayerData>& profile);

    /// Replaces both characters by new ones, which are made as InitClubState makes them.
    void Reset(const std::shared_ptr<PlayerData>& profile);

    /// Takes the two characters to the club, where no match rules hold: they talk or train at the baseline, among other
    /// members.
    void SetClubState();

    /// Takes the two characters to the court: they stand at their start points, racket in hand, and play by the rules.
    /// A club must be loaded.
    void SetCourtState();

    /// Takes the two characters off the court after a match: they rest on the benches or look at the league board.
    void SetAfterMatchState();

    /// To be called before another club is loaded: the characters that are created there get the settings of the
    /// present ones.
    void KeepCharacterSettings();

    void SetCharactersVisibility(bool visible);
    void UpdateCoachBody(BodyTypes bodyType);

    /// For the windows that show a character from close by; ClubViewActivity tells what they do.
    void CharacterCloseUp(Character& character);
    void OnCharacterMenuExit();
    void CharacterSkillMenuAnimation(Character& character, bool takeRacquet, ClubViewAnimations animation);
    void OnRacketTabOpen();

    /// A copy of the player in the coach's body; `adjust` makes him more precise and a little slower.
    static std::shared_ptr<PlayerData> CreateCoachData(const PlayerData& playerData, const Data::CoachInfo& coach,
                                                       const Data::PlayerAgent& agent, bool adjust);

    /// What the player trained last. It is kept in the preferences.
    SkillCategory LastUpgradedSkillCategory() const { return _lastUpgradedSkillCategory; }
    void SetLastUpgradedSkillCategory(SkillCategory category);

    int Order() const override { return StepOrder::CharactersManager; }

private:
    Character& CreateCharacter(std::shared_ptr<PlayerData> playerData, std::string name, PlayerCourtSides side);
    void OnEnable() override;
    void OnStep() override;
    void OnClanChanged(const Data::ClanInfo*);
    void TakeClubLook();
    void ShowLastChosenCoach();
    void StartActivity(ClubViewActivities kind);

    engine::Ref<Character> _playerCharacter, _opponentCharacter;
    std::optional<CharacterSettings> _bottomCharacterSettings, _topCharacterSettings;
    ClubMembersCharacterManager _clubMembersCharactersManager;
    SkillCategory _lastUpgradedSkillCategory = SkillCategory::Empty;
};
