/*
 * Swaps the skills of both characters for a match and puts them back afterwards. OnMatchStart
 * stores the present skills before it changes them; OnMatchEnd restores from that store and
 * empties it. The two calls therefore belong together, with the same match type.
 */
#include "match/referee/modes/GlobalParametrsModifier.h"

#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"

namespace {

bool KeepsSkills(MatchTypes type) {
    return type == MatchTypes::Server || type == MatchTypes::Replay;
}

void SetSkills(Character& character, const Data::PlayerSkills& skills) {
    character.PlayerData()->Skills = skills;
    character.PlayerData()->RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
}

}  // namespace

void GlobalParametrsModifier::OnMatchStart(Character& bottomCharacter, Character& topCharacter, MatchTypes matchType) {
    if (KeepsSkills(matchType)) return;

    // Stored even when no branch below applies, so the end of the match also undoes what others
    // did to the skills meanwhile.
    _originalSkills = OriginalSkills{bottomCharacter.PlayerData()->Skills, topCharacter.PlayerData()->Skills};
    if (matchType == MatchTypes::Tutorial) {
        SetSkills(bottomCharacter, {});
        SetSkills(topCharacter, {});
    } else if (IsModifyParametrs) {
        Raise(bottomCharacter, BottomCharacterModificationAmount);
        Raise(topCharacter, TopCharacterModificationAmount);
    }
}

void GlobalParametrsModifier::OnMatchEnd(Character& bottomCharacter, Character& topCharacter, MatchTypes matchType) {
    // A second end, or one without a start, finds the store empty and changes nothing.
    if (KeepsSkills(matchType) || !_originalSkills) return;

    SetSkills(bottomCharacter, _originalSkills->Bottom);
    SetSkills(topCharacter, _originalSkills->Top);
    _originalSkills.reset();
}

void GlobalParametrsModifier::Raise(Character& character, std::int32_t amount) const {
    PlayerData& profile = *character.PlayerData();
    // One switch picks both the raise and the clamp below, so an uncapped raise goes with an
    // unclamped recalculation.
    UseSkillCap ? profile.Skills.IncAllWithCap(amount) : profile.Skills.IncAll(amount);
    profile.RecalculateSkills(/*clampOriginalSkills*/ UseSkillCap, /*useEquipment*/ true);
}
