#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/base/ArgumentException.h"
#include "profile/controller/PlayerController.h"
#include "profile/tasks/AppearanceTasks.h"
#include "profile/tasks/PurchaseTasks.h"
#include "profile/tasks/SkillTasks.h"

// What the player owns and wears.

const Data::RacketInfo* PlayerController::EquippedRacket() const {
    return GameConfig::GetRacket(PlayerData->PlayerCharacterParams.Racquet);
}

bool PlayerController::IsRacketPurchased(const Data::RacketInfo& racket) const {
    return PlayerDataUtility::IsRacketPurchased(*PlayerData, racket);
}

PlayerController::Task PlayerController::PurchaseRacket(const Data::RacketInfo& racket) {
    return Networking::StartTask<PurchaseRacketTask>(*this, racket);
}

PlayerController::Task PlayerController::EquipRacket(const Data::RacketInfo& racket) {
    if (!IsRacketPurchased(racket)) throw engine::Exception("Can not equip not owned racquet");

    return Networking::StartTask<EquipRacketTask>(*this, racket);
}

void PlayerController::TryRacket(const Data::RacketInfo& racket) {
    PlayerDataUtility::OverrideRacket(*PlayerData, racket);
}

void PlayerController::RemoveOverrides() {
    PlayerDataUtility::RemoveOverrides(*PlayerData);
}

const CharacterSkinInfo& PlayerController::CharacterSkin() const {
    return PlayerDataUtility::GetSkin(*PlayerData);
}

Data::Gender PlayerController::Gender() const {
    return CharacterSkin().Gender;
}

PlayerController::Task PlayerController::SetCharacterSkin(const CharacterSkinInfo& skin) {
    return Networking::StartTask<SetCharacterSkinTask>(*this, skin);
}

const Data::EquipmentItemData* PlayerController::CharacterTopClothes() const {
    return PlayerDataUtility::GetEquippedTopClothes(*PlayerData);
}

const Data::EquipmentItemData* PlayerController::CharacterBottomClothes() const {
    const Data::EquipmentItemData* chosen = GameConfig::GetClothes(PlayerData->PlayerCharacterParams.ClothesBottom);
    return chosen ? chosen : GameConfig::GetClothes(CharacterSkin().DefaultBottom);
}

const Data::EquipmentItemData& PlayerController::CharacterShoes() const {
    const Data::EquipmentItemData* shoes = PlayerDataUtility::GetEquippedShoes(*PlayerData);
    AutobugAssertation::IsNotNull(shoes, "CharacterShoes not found");
    return *shoes;
}

bool PlayerController::IsClothesPurchased(const Data::EquipmentItemData& item) const {
    return PlayerDataUtility::IsClothesPurchased(*PlayerData, item);
}

Data::Price PlayerController::GetClothesCost(const Data::EquipmentItemData& top, const Data::EquipmentItemData* bottom,
                                             const Data::EquipmentItemData* shoes) const {
    for (const Data::EquipmentItemData* item : {&top, bottom, shoes}) {
        if (item && !IsClothesPurchased(*item)) return PlayerDataUtility::GetActualPrice(*PlayerData, *item);
    }
    return Data::Price::Zero;
}

PlayerController::Task PlayerController::PurchaseClothes(const Data::EquipmentItemData& item) {
    return Networking::StartTask<PurchaseClothesTask>(*this, item);
}

PlayerController::Task PlayerController::SetClothesAsync(const Data::EquipmentItemData& top,
                                                         const Data::EquipmentItemData* bottom,
                                                         const Data::EquipmentItemData* shoes) {
    return Networking::StartTask<SetClothesTask>(*this, ClothesChangedEventArgs{&top, bottom, shoes});
}

PlayerController::Task PlayerController::SetClothesColor(const Data::EquipmentItemData& item, engine::Color color0,
                                                         engine::Color color1) {
    return Networking::StartTask<SetClothesColorTask>(*this, item, color0, color1);
}

bool PlayerController::IsColorizerPurchasedForItem(EquipmentType slot) const {
    const Data::EquipmentItemData* worn = nullptr;
    if (slot == EquipmentType::Shirt) worn = CharacterTopClothes();
    if (slot == EquipmentType::Pants) worn = CharacterBottomClothes();
    if (slot == EquipmentType::Shoes) worn = &CharacterShoes();
    return worn && IsColorizerPurchasedForItem(*worn);
}

bool PlayerController::CanPurchaseColorizer() const {
    return CanPay(GameConfig::ColorizerPrice);
}

PlayerController::Task PlayerController::UpgradeSkills(Data::SkillPointsDictionary deltas) {
    return Networking::StartTask<UpgradeSkillsTask>(*this, std::move(deltas));
}

PlayerController::Task PlayerController::ResetSkills() {
    if (!CanPay(GameConfig::ResetSkillsPrice)) throw engine::Exception("Not enough money to reset skills");

    return Networking::StartTask<ResetSkillsTask>(*this);
}

bool PlayerController::IsCoachHired(std::string_view coachId) const {
    const Data::CoachInfo* coach = GameConfig::GetCoach(coachId);
    if (!coach) throw engine::ArgumentException("coach", "There is no such coach");

    return IsCoachHired(*coach);
}

bool PlayerController::IsCoachHired(const Data::CoachInfo& coach) const {
    return PlayerDataUtility::IsCoachHired(*PlayerData, coach);
}

PlayerController::Task PlayerController::HireCoach(const Data::CoachInfo& coach) {
    return Networking::StartTask<HireCoachTask>(*this, coach);
}

bool PlayerController::IsLocationPurchased(const Data::LocationInfo& location) const {
    return PlayerDataUtility::IsLocationPurchased(*PlayerData, location);
}

bool PlayerController::CanPurchaseClub(const Data::LocationInfo& club) const {
    return CanPay(club.Price);
}

void PlayerController::Unmark(const auto& item) {
    PlayerDataUtility::RemoveNewMark(*PlayerData, item);
    OnNewMarkRemoved();
    SaveHintsData();
}

void PlayerController::RemoveNewMark(const Data::RacketInfo& racket) {
    Unmark(racket);
}

void PlayerController::RemoveNewMark(const Data::EquipmentItemData& item) {
    Unmark(item);
}

void PlayerController::RemoveNewMark(const LeagueCupData& leagueTrophy) {
    Unmark(leagueTrophy);
}

void PlayerController::RemoveNewMark(const TournamentTrophyData& tournamentTrophy) {
    Unmark(tournamentTrophy);
}

void PlayerController::RemoveNewMark(const Data::DiscountInfo& discount) {
    Unmark(discount);
}

bool PlayerController::RemoveNewMarks(const Data::ProductInfo& product) {
    bool wasMarked = PlayerDataUtility::RemoveNewMark(*PlayerData, product);
    if (const Data::IAPDiscountInfo* discount = PlayerDataUtility::GetDiscount(*PlayerData, product))
        wasMarked |= PlayerDataUtility::RemoveNewMark(*PlayerData, *discount);
    if (const Data::IAPPriceInfo* price = PlayerDataUtility::GetProductPrice(*PlayerData, product))
        wasMarked |= PlayerDataUtility::RemoveNewMark(*PlayerData, *price);

    if (wasMarked) OnNewMarkRemoved();
    SaveHintsData();
    return wasMarked;
}

void PlayerController::RemoveTournamentsMark() {
    if (Hints().NewTournamentsCount < 1) return;

    Hints().NewTournamentsCount = 0;
    SaveChangedHints();
    OnNewMarkRemoved();
}
