#include "competition/clan/ClanController.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Clans.h"
#include "data/rules/PostProcessing.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClanInfoPage.h"
#include "ui/competition/clan/ClanSearchPage.h"
#include "ui/competition/clan/ClanTabPage.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/competition/clan/MyClanPage.h"
#include "ui/competition/league/LeagueSamples.h"
#include "ui/framework/windows/WindowSample.h"

// A club of the players who are in the league's samples.
namespace UI::Club::Samples {
namespace {

std::shared_ptr<Data::ClanInfo> Owls(const JsonLeague& season, std::string leaderId) {
    const auto clan = std::make_shared<Data::ClanInfo>(
        Data::ClanInfo{.Id = "clan",
                       .Name = "Baseline Owls",
                       .Description = "We play late, we play long, and somebody always brings cake. New members are "
                                      "welcome at any level.",
                       .LeaderId = std::move(leaderId),
                       .Location = ClubTypes::Adriatic,
                       .MaxMembersCount = 20});
    for (const JsonPlayer& player : season.Players) {
        clan->Members.push_back(
            {.PlayerId = player.Player, .Name = player.Player, .EloRating = player.UserData->EloRating});
    }
    for (Data::ClanMemberSummary& member : clan->Members) {
        if (member.PlayerId == clan->LeaderId) member.Role = Data::ClanRole::Leader;
    }
    clan->Members[3].IsSponsor = true;
    ::Player::ClanController::PostProcessClanInfo(*clan);
    return clan;
}

ClubWindow& ShowNewcomer(std::int32_t skillPoints = 0) {
    League::Samples::LogIn(League::Samples::Season());
    PlayerData& player = *Grid::PLC->PlayerData;
    player.Clan = {};
    player.Currency.SkillPoints = skillPoints;  // they determine the level
    PlayerDataUtility::PostProcessPlayerData(player);
    return ClubWindow::Show();
}

void ShowMember(bool isLeader) {
    const JsonLeague season = League::Samples::Season();
    const ClubWindow& window = ShowNewcomer();
    window.ClanTabHeader().Set(true);
    MyClanPage& page = window.ClanTab().MyClanPage();
    page.Show();  // first, because it would fetch the club that the player belongs to

    const auto clan = Owls(season, season.Players[isLeader ? 0 : 1].Player);
    PlayerDataUtility::SetClan(*Grid::PLC->PlayerData, *clan);
    page.ShowClan(clan);
}

const WindowSample samples[] = {
    {"ClubWindow", [] { ShowNewcomer(); }},
    {"ClubWindow/no-club", [] { ShowNewcomer().ClanTabHeader().Set(true); }},
    {"ClubWindow/leader", [] { ShowMember(/*isLeader*/ true); }},
    {"ClubWindow/member", [] { ShowMember(/*isLeader*/ false); }},
    {"ClubWindow/search",
     [] {
         ClubWindow& window = ShowNewcomer();
         window.SearchTabHeader().Set(true);
         window.SearchTab().SearchPage().SetAdvancedSearch(true);
     }},
};

}  // namespace
}  // namespace UI::Club::Samples
