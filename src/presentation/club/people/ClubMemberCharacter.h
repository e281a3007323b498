#pragma once

#include "match/character/model/BaseCharacter.h"

class CharacterEquipment;

/// Somebody who only stands or sits in the club: a member of the player's clan, or the one who invites him to a quick
/// match. ClubMembersCharacterManager makes them.
class ClubMemberCharacter : public BaseCharacter {
public:
    /// Gives an object the character and its components. Init must follow before the next frame.
    static void Template(engine::SceneObject& object);

    bool IsQuickMatchOpponent = false;

    ::CharacterEquipment& CharacterEquipment() const { return *_characterEquipment; }

    /// Lets the character stand and talk, racket in hand.
    void SetStandingClubState();
    void SetSittingClubState();
    /// A woman turns round; a man gets up from his bench first.
    void TurnToCamera();
    /// For the tools that measure the match's clips.
    void SetGameMovement();

private:
    /// Opens the window of what they are there for.
    void OnClick() override;

    ::CharacterEquipment* _characterEquipment = nullptr;
};
