#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/types/BodyTypes.h"
#include "engine/base/Ref.h"

class ClubMemberCharacter;
struct PlayerData;
namespace engine {
struct Placement;
}

/// Makes, places and removes the club's extras: two members of the player's clan, and the quick-match opponent by the
/// bench. There is one: `Grid::CHM->ClubMembersCharactersManager()`.
class ClubMembersCharacterManager {
public:
    /// The extras; each is none while it is not shown.
    ClubMemberCharacter* ClubMember_1() const;
    ClubMemberCharacter* ClubMember_2() const;
    ClubMemberCharacter* QuickMatchOpponent() const;

    /// Shows the first two; of fewer, nobody.
    void CreateClubMembersIfPossible(std::span<const std::shared_ptr<PlayerData>> members);
    /// A stranger, who never looks like the player.
    void CreateQuickMatchOpponentCharacter(BodyTypes playerBodyType);

    /// For the quick-match window, when it opens and closes.
    void OnCloseUpToQuickMatchCharacter_Start();
    void OnCloseUpToQuickMatchCharacter_End();
    /// For the club's window: the members' names stand over them.
    void OnCloseUpToClubMembers_Start();
    void OnCloseUptoClubMembers_End();

    void DestroyClanMembers();
    void DestoryClubMembersAndQuickMatchOpponent();

    /// A crowd for the developers' cloth tool.
    void CreateCharacters(int count, bool isFemale);
    void DeleteCharacters();

    static ClubMemberCharacter& CreateClubMember(std::shared_ptr<PlayerData> profile, std::string name);
    static void SetClubMemberPosition(ClubMemberCharacter& member, const engine::Placement& place);
    static void DestoryClubMember(engine::Ref<ClubMemberCharacter>& member);

private:
    void SetQuickMatchCharacterPositionAndAnimation();

    engine::Ref<ClubMemberCharacter> _clubMember_1, _clubMember_2, _quickMatchOpponent;
    std::vector<engine::Ref<ClubMemberCharacter>> _additionalClubMembers;
};
