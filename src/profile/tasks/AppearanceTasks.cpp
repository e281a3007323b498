#include "profile/tasks/AppearanceTasks.h"

#include "backend/messages/ProfileMessages.h"
#include "backend/messages/ShopMessages.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/util/ConvertUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/rules/Payment.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/CharactersManager.h"
#include "services/analytics/AnalyticsHelper.h"

namespace {

/// Changes the clothes in the profile, and returns the message that tells the server.
Networking::Messages::SetAppearanceRequest Dress(PlayerData& profile, std::int32_t top, std::int32_t bottom,
                                                 std::int32_t shoes) {
    CharacterParams& looks = profile.PlayerCharacterParams;
    looks.ClothesTop = top;
    looks.ClothesBottom = bottom;
    looks.Shoes = shoes;
    profile.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
    profile.RecalculateColors();

    const CharacterSkinInfo* skin = GameDataStorage::FindCharacterSkin(looks.CharacterID);
    AutobugAssertation::IsNotNull(skin, "skin != null");
    looks.Gender = static_cast<std::int32_t>(skin->Gender);
    return {
        .CharacterID = skin->Id(), .ClothesTop = top, .ClothesBottom = bottom, .Shoes = shoes, .Gender = *looks.Gender};
}

}  // namespace

engine::Routine SetClothesTask::Perform() {
    const auto request = Send(Dress(Profile(), _outfit.Top->Id, _outfit.Bottom ? _outfit.Bottom->Id : 0,
                                    _outfit.Shoes ? _outfit.Shoes->Id : 0));
    co_await request;
    if (FailedWith(*request)) co_return;

    SetCompleted();
    _controller.OnClothesChanged(_outfit);
    if (_outfit.Shoes) PlayerController::ShoesEquipped.RaiseStrict({_outfit.Shoes});
}

engine::Routine SetCharacterSkinTask::Perform() {
    if (Profile().PlayerCharacterParams.Skin() != _skin.Type) {
        Profile().PlayerCharacterParams.SetSkin(_skin.Type);
        const auto request = Send(Dress(Profile(), _skin.DefaultTop, _skin.DefaultBottom, _skin.DefaultShoes));
        co_await request;
        if (FailedWith(*request)) co_return;
    }
    SetCompleted();
    _controller.OnCharacterSkinChanged({&_skin});
}

engine::Routine SetClothesColorTask::Recolor() {
    const auto request = Send(Networking::Messages::SetClothesColorsRequest{
        _item.Id, ConvertUtility::Color2Int(_color0), ConvertUtility::Color2Int(_color1)});
    co_await request;
    if (FailedWith(*request)) co_return;

    StoreColors();
    SetCompleted();
}

engine::Routine SetClothesColorTask::BuyColorizer() {
    if (!_controller.CanPurchaseColorizer()) {
        SetStatus(Networking::ResponseStatus::NotEnoughMoney, "Not enough money to buy colorizer");
        co_return;
    }

    PlayerDataUtility::Pay(Profile(), GameConfig::ColorizerPrice, _controller.ServerTime());
    StoreColors();
    Utilities::AnalyticsHelper::PurchaseColorizer(_item);
    _controller.OnGoldCoinsCountChanged();
    const auto request = Send(Networking::Messages::PurchaseColorizerRequest{
        _item.Id, ConvertUtility::Color2Int(_color0), ConvertUtility::Color2Int(_color1)});
    co_await request;
    if (!FailedWith(*request)) SetCompleted();
}

void SetClothesColorTask::StoreColors() {
    Profile().Inventory.SetColor(_item.Id, 0, _color0);
    Profile().Inventory.SetColor(_item.Id, 1, _color1);
    Profile().RecalculateColors();
}

void EquipRacketTask::Start() {
    PutIntoProfile(*_controller.PlayerData, _racket);
    StartRequest(Networking::Messages::EquipRacketRequest{_racket.ID});
    _controller.OnRackedEquipped(_racket);
    PutIntoHand(_controller, _racket);
}

void EquipRacketTask::PutIntoProfile(PlayerData& profile, const Data::RacketInfo& racket) {
    profile.PlayerCharacterParams.Racquet = racket.ID;
    profile.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
}

void EquipRacketTask::PutIntoHand(const PlayerController& controller, const Data::RacketInfo& racket) {
    Character* character = Grid::CHM->PlayerCharacter();
    if (!character) return;

    character->SetPlayerData(controller.PlayerData);
    character->Equipment()->ChangeRacket(racket.ID);
}
