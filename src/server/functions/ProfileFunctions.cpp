// Reads and changes the profile, and the account to which it belongs.

#include "backend/messages/AccountMessages.h"
#include "backend/messages/InboxMessages.h"
#include "backend/messages/ProfileMessages.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/rules/PlayerDataUtility.h"
#include "data/skills/UserParametrInfo.h"
#include "server/functions/FunctionTable.h"
#include "server/world/ComputerPlayers.h"
#include "server/world/Names.h"
#include "server/world/Season.h"
#include "server/world/World.h"

namespace Server {

namespace {

constexpr std::int32_t HighestRatingToSet = 5000;
constexpr int MostPlayersFound = 20;
constexpr std::size_t LargestHints = 64 << 10;  // bytes of JSON; those of a long career have a tenth

engine::Json Ping(Call&) {
    return engine::Json::Object{{"Status", 0}};
}

engine::Json GetUserData(Call& call, const Messages::GetUserDataRequest&) {
    call.Profile.Currency.MaxEnergy = World::MaxEnergy;  // older careers have another
    return call.Views.OwnUserData(call.Player);
}

template <class Request, Views::Detail detail> engine::Json GetOtherUserData(Call& call, const Request& request) {
    const Player& player = Found(call.Store.Players.Find(request.UserId), Status::UserDataNotFound);
    const bool isOwn = player.Id() == call.Account.Id;
    return call.Views.UserData(isOwn ? player : ComputerPlayers::Opponent(call.Store, player.Id()), detail,
                               call.Account);
}

void SetHints(Call& call, const Messages::SetHintsRequest& request) {
    Require(call.Arguments["Hints"].ToString().size() <= LargestHints, Status::ParamsNotDefined);
    const auto isStep = [](const engine::Json& step) { return step.IsNumber() || step.IsText(); };
    Require(std::ranges::all_of(request.Hints.DisabledStepsRaw, isStep), Status::ParamsNotDefined);
    call.Profile.Hints = request.Hints;
    call.Profile.Hints.IAPPrices.Clear();  // the server decides these two, at every start
    call.Profile.Hints.IAPDiscounts.Clear();
}

Messages::SetRegionResponse SetRegion(Call& call, const Messages::SetRegionRequest& request) {
    const bool hasLeaderboard = std::ranges::count(Names::All().Countries, request.Region, &Names::Country::Code) > 0;
    call.Profile.RegionForLeaderboard = hasLeaderboard ? request.Region : "";
    return {call.Profile.RegionForLeaderboard};
}

Messages::SetPlayerNameResponse SetPlayerName(Call& call, const Messages::SetPlayerNameRequest& request) {
    call.Profile.Name = Found(ValidName(request.Name), Status::BadPlayerName);
    Require(call.Store.Players.IdOfName(call.Profile.Name).value_or(call.Account.Id) == call.Account.Id,
            Status::PlayerNameTaken);
    return SetRegion(call, {.Region = request.Region});
}

Messages::PurchaseResponse AugmentSkills(Call& call, const Messages::AugmentSkillsRequest& request) {
    const auto skills = Data::UserParametrInfo::UserVisualParams();
    for (const auto& [name, points] : request.Deltas) {
        const auto skill = std::ranges::find(skills, name, &Data::UserParametrInfo::FieldName);
        Require(skill != skills.end() && points >= 0, Status::ParamsNotDefined);
        if (points == 0) continue;

        Require(skill->IsUpgradable && skill->UnlockRequirements.Check(call.Profile));
        Require(points <=
                skill->ValueToPoints(skill->MaxUpgradeValue) - call.Profile.Skills.GetSkillPoints(skill->Type));
        PlayerDataUtility::SpendSkillPoints(call.Profile, skill->Type, points);
    }
    Require(call.Profile.Currency.SkillPoints >= 0, Status::NotEnoughMoney);
    return call.Wallet();
}

Messages::PurchaseResponse ResetSkills(Call& call, const Messages::ResetSkillsRequest&) {
    Require(PlayerDataUtility::CanPay(call.Profile, GameConfig::ResetSkillsPrice), Status::NotEnoughMoney);
    // If they have been reset on another machine already, this one only has to learn the wallet from the reply.
    const bool isDone = Data::PlayerSkills::GetSkillPointsDiff(call.Profile.Skills, GameConfig::DefaultSkills) == 0;
    if (!isDone) PlayerDataUtility::ResetSkills(call.Profile, call.Now);
    return call.Wallet();
}

void EquipRacket(Call& call, const Messages::EquipRacketRequest& request) {
    const Data::RacketInfo* racket = GameConfig::GetRacket(request.RacketId);
    Require(racket && PlayerDataUtility::IsRacketPurchased(call.Profile, *racket), Status::NotPurchased);
    call.Profile.PlayerCharacterParams.Racquet = racket->ID;
}

void SetAppearance(Call& call, const Messages::SetAppearanceRequest& request) {
    const CharacterSkinInfo* skin = GameDataStorage::FindCharacterSkin(request.CharacterID);
    Require(skin && skin->IsPlayable);

    const auto wearable = [&](std::int32_t id, EquipmentSlot slot) {
        if (id == 0) return id;
        const Data::EquipmentItemData* item = GameConfig::GetClothes(id);
        Require(item && PlayerDataUtility::IsClothesPurchased(call.Profile, *item), Status::NotPurchased);
        Require(item->Gender == skin->Gender && item->Covers(slot));
        return id;
    };
    CharacterParams& character = call.Profile.PlayerCharacterParams;
    character.CharacterID = skin->Id();
    character.Gender = static_cast<std::int32_t>(skin->Gender);
    character.ClothesTop = wearable(request.ClothesTop, EquipmentSlot::Top);
    character.ClothesBottom = wearable(request.ClothesBottom, EquipmentSlot::Bottom);
    character.Shoes = wearable(request.Shoes, EquipmentSlot::Shoes);
}

void GetMessages(Call&, const Messages::GetMessagesRequest&) {}

void ConfirmReadMessages(Call& call, const Messages::ConfirmReadNotificationsRequest& request) {
    call.Store.Inbox.Confirm(call.Account.Id, request.Ids);
}

void SaveLogEntry(Call& call, const Messages::SaveLogEntryRequest& request) {
    call.Store.Accounts.AddLogEntry(call.Account.Id, call.Now, request.EntryType, request.Message);
}

void SetMyElo(Call& call, const Messages::SetPlayerELORatingRequest& request) {
    Require(call.Profile.IsDeveloper);
    Require(request.Rating >= 1 && request.Rating <= HighestRatingToSet, Status::ParamsNotDefined);
    call.Profile.EloRating = request.Rating;
}

std::vector<std::string> FindPlayersByName(Call& call, const Messages::FindPlayersByName& request) {
    Require(call.Profile.IsDeveloper);
    return call.Store.Players.IdsWithNamePart(request.Name, MostPlayersFound);
}

engine::Json SetUserData(Call&) {
    throw Refusal{Status::NoPermission};
}

void ResetUser(Call& call, const Messages::ResetAccountRequest&) {
    World::StartOver(call.Store, call.Account.Id);
}

/// Where other people's leagues and last matches refer to this id, a computer player takes it over.
void DeleteCurrentPlayer(Call& call, const Messages::DeleteCurrentPlayerRequest&) {
    const std::string& id = call.Account.Id;
    World::StartOver(call.Store, id);
    call.Store.Accounts.Remove(id);
    if (const std::int32_t rating = call.Store.Players.Get(id).FormerRating; rating > 0) {
        const int number = ComputerPlayers::NumberNear(rating);
        call.Store.Players.Put(ComputerPlayers::Make(call.Store, number, id, call.Store.Dice()));
    } else {
        call.Store.Players.Remove(id);
    }
}

}  // namespace

void AddProfileFunctions(FunctionTable& table) {
    table.Add(Messages::PingRequest::Type, Ping, FunctionTable::Bare);
    table.Add(GetUserData, FunctionTable::WithoutInbox | FunctionTable::StartsClient);
    table.Add(GetOtherUserData<Messages::GetCustomUserDataRequest, Views::Detail::WithLastMatches>);
    table.Add(GetOtherUserData<Messages::GetBriefUserDataRequest, Views::Detail::Brief>);
    table.Add(SetHints, FunctionTable::WithoutInbox);
    table.Add(SetRegion);
    table.Add(SetPlayerName);
    table.Add(AugmentSkills);
    table.Add(ResetSkills);
    table.Add(EquipRacket);
    table.Add(SetAppearance);
    table.Add(GetMessages);
    table.Add(ConfirmReadMessages);
    table.Add(SaveLogEntry);
    table.Add(SetMyElo);
    table.Add(FindPlayersByName);
    table.Add(Messages::SetUserDataRequest::Type, SetUserData);
    table.Add(ResetUser, FunctionTable::WithoutInbox);
    table.Add(DeleteCurrentPlayer, FunctionTable::WithoutInbox);
}

}  // namespace Server
