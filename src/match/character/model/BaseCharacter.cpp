/*
 * Gives a character its body, dresses and colours it, and passes the body's events on to whoever
 * listens to the character. Init and SetBodyItems lead to InstantiateBody, the single place where
 * a body is made: it moves the character's object under the new body, links the events and removes
 * the old body. Clothes and colours belong to the body, so after each replacement the items must
 * be put on first and the colours set after them. _body is empty until the first dressing, and the
 * colour methods use it without asking.
 */
#include "match/character/model/BaseCharacter.h"

#include "core/diagnostics/NotImplementedException.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/util/ConvertUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/profile/PlayerData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/scene/Scene.h"
#include "match/character/model/BaseCharacterComponent.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterResourcesLoader.h"
#include "match/character/model/FacialAnimationController.h"
#include "match/character/model/SkinnedMeshCombiner.h"

namespace {

const engine::StaticReset switchCombinerOff{[] { BaseCharacter::bUseCombiner = false; }};

CharacterTypes TypeOn(PlayerCourtSides courtSide) {
    switch (courtSide) {
        case PlayerCourtSides::BottomPlayer: return CharacterTypes::Player;
        case PlayerCourtSides::TopPlayer: return CharacterTypes::Opponent;
        default: return CharacterTypes::ClubMember;
    }
}

// Null if the catalogue knows neither id, so callers must check the result.
const Data::EquipmentItemData* ClothesOr(std::int32_t id, std::int32_t defaultId) {
    const Data::EquipmentItemData* item = GameConfig::GetClothes(id);
    return item ? item : GameConfig::GetClothes(defaultId);
}

}  // namespace

// The order matters. Dressing comes first so that the components find a body in their Init.
// InstantiateBody, called on the way, still sees the old CharacterType, by default Player;
// therefore turn and height are set again once the type is known. The components too are
// initialized before CharacterType is assigned and must not rely on it there.
void BaseCharacter::Init(std::shared_ptr<::PlayerData> playerData, std::string_view, PlayerCourtSides courtSide) {
    AutobugAssertation::IsNotNull(playerData, "playerData != null");
    DressAfter(*playerData);
    _playerData = std::move(playerData);

    for (engine::Component& component : Object().Components()) {
        if (auto* part = dynamic_cast<BaseCharacterComponent*>(&component)) part->Init(*this);
    }

    CharacterType = TypeOn(courtSide);
    TakeTurnByType();
    _body->SetOwnHeight(CharacterType != CharacterTypes::ClubMember);
    if (CharacterType != CharacterTypes::Opponent) ShowStoredColors();
}

// Never gives null: a missing profile is made on first use and kept, so later callers get the same
// one. The reference is to the member itself and shows another profile after SetPlayerData.
const std::shared_ptr<PlayerData>& BaseCharacter::PlayerData() {
    if (!_playerData) _playerData = std::make_shared<::PlayerData>();
    return _playerData;
}

FacialAnimationController* BaseCharacter::FacialAnimationController() const {
    return Object().Get<::FacialAnimationController>();
}

engine::Transform& BaseCharacter::RootTransform() const {
    const CharacterBody* body = Body();
    return body ? body->Transform() : Transform();
}

void BaseCharacter::SetPosition(glm::vec3 position) {
    RootTransform().SetPosition(position);
    RootTransform().Snap();
    if (_body) _body->ResetClothSimulation(/*fadeIn*/ false);
}

// A body of the right type is kept and only changes its clothes; another type replaces it. A Coach
// returns before any look-up and wears what the template has, whatever ids are passed.
void BaseCharacter::SetBodyItems(BodyTypes bodyType, std::int32_t topId, std::int32_t bottomId, std::int32_t shoesId) {
    if (_body) {
        SetBody(bodyType);
    } else {
        CreateBody(bodyType);
    }
    if (bodyType == BodyTypes::Coach) return;

    const CharacterSkinInfo* skin = GameDataStorage::FindCharacterSkin(static_cast<std::int32_t>(bodyType));
    AutobugAssertation::IsNotNull(skin, "skinInfo != null");

    // The woman coach has no default top or bottom: she stays in those of her template.
    const Data::EquipmentItemData* top = ClothesOr(topId, skin->DefaultTop);
    // A top that also covers the legs excludes the bottom, so the bottom is put on only if the
    // chosen top leaves that slot free. The test uses the top after the fall-back to the default,
    // not the id that was asked for.
    const Data::EquipmentItemData* bottom = ClothesOr(bottomId, skin->DefaultBottom);
    if (bottom && !(top && top->Covers(EquipmentSlot::Bottom))) _body->TakeClothingItem(*bottom);

    const Data::EquipmentItemData* shoes = GameConfig::GetShoes(shoesId);
    if (!shoes) shoes = GameConfig::GetShoes(skin->DefaultShoes);
    AutobugAssertation::IsNotNull(shoes, "Character shoes not found");
    _body->TakeClothingItem(*shoes);

    if (top) _body->TakeClothingItem(*top);
}

// Without a body this returns null and makes none; CreateBody is for that. The face is initialized
// again even if the body stays.
CharacterBody* BaseCharacter::SetBody(BodyTypes bodyType, bool bForce) {
    if (_body && (bForce || bodyType != _body->BodyType())) {
        InstantiateBody(bodyType);
        // An update over no time poses the replacement at once, so it need not wait for the next
        // step to leave its template's pose.
        _body->Animator().Update(0);
    }
    InitFacialAnimation();
    return Body();
}

/// The first body takes no pose yet: its animator's first update is where the club chooses what it does.
void BaseCharacter::CreateBody(BodyTypes bodyType) {
    InstantiateBody(bodyType);
    InitFacialAnimation();
}

// Throws before anything is changed if there is no prefab, so the character then keeps its old
// body.
void BaseCharacter::InstantiateBody(BodyTypes bodyType) {
    const engine::SceneObject::Recipe prefab = CharacterResourcesLoader::GetCharacterPrefab(bodyType);
    if (!prefab) throw NotImplementedException(engine::Format("No body of type {0}", bodyType));

    CharacterBody* const oldBody = Body();
    // The new body gets the parent of the present root: the old body's, or for a first body the
    // character's own. This must be read before SetParent below, which puts the character under
    // the new body.
    CharacterBody& body = engine::Instantiate<CharacterBody>(prefab, RootTransform().Object().Parent());
    body.Transform().SetPosition(Transform().Position());
    if (oldBody) body.Transform().SetRotation(oldBody->Transform().Rotation());
    body.Transform().Snap();

    // The character leaves the old body before that is destroyed with everything below it.
    Object().SetParent(&body.Object());
    // LinkBodyEvents and TakeTurnByType work on _body, so it has to point to the new body before
    // they run. The old one is reachable only through oldBody from here on.
    _body = &body;
    LinkBodyEvents();
    TakeTurnByType();
    body.SetOwnHeight(CharacterType != CharacterTypes::ClubMember);
    if (oldBody) oldBody->DestroyBody();

    body.ReplaceOriginalBodyPartsWithGeneral();
    // Raised last, when Body() already gives the new body and its events are linked. SetBodyItems
    // puts on the clothes only after this returns.
    NewCharacterBody_E.Raise({&body});
}

// Listeners connect to the character once, and these links follow the body. Clearing first drops
// the links to the previous body, so none of its events is passed on any more.
void BaseCharacter::LinkBodyEvents() {
    _bodyEvents.Clear();
    _bodyEvents += _body->ColliderPressed.Connect(this, &BaseCharacter::OnClick);
    _bodyEvents += _body->ServeHitAnimation_E.Connect([this] { ServeHitAnimation_E.Raise(); });
    _bodyEvents += _body->EndHitAnimation_E.Connect([this] { EndHitAnimation_E.Raise(); });
    _bodyEvents += _body->ShotAnimationImpact_E.Connect([this] { ShotAnimationImpact_E.Raise(); });
    _bodyEvents += _body->AnimatorMove_E.Connect([this] { AnimatorMove_E.Raise(); });
}

void BaseCharacter::InitFacialAnimation() {
    auto* face = FacialAnimationController();
    if (face && _body) face->Init(*_body, _body->Head(), _body->BodyType() == BodyTypes::WomanAsian);
}

/// In every step the bottom character goes first, then the top one, then the rest, whoever was made when: components
/// and the ends of swings draw from the gameplay generator, and a replay must draw in the same order.
void BaseCharacter::TakeTurnByType() {
    // Counted back from ClubMember, the last of the types: Player gives 0 - 2 = -2, Opponent 1 - 2
    // = -1 and ClubMember 0. A type added to the enum after ClubMember would get a turn above 0.
    const int turn = static_cast<int>(CharacterType) - static_cast<int>(CharacterTypes::ClubMember);
    Object().SetRank(turn);
    _body->Animator().UpdateOrder = turn;
}

void BaseCharacter::DressAfter(const ::PlayerData& playerData) {
    // A profile from a recording or the server may name a body that this version does not have.
    const BodyTypes bodyType = PlayerDataUtility::GetSkin(playerData).Type;
    const CharacterParams& look = playerData.PlayerCharacterParams;
    SetBodyItems(bodyType, look.ClothesTop, look.ClothesBottom, look.Shoes);
}

// Reads the colours stored with the look in the profile, while ReloadClothingColors asks the
// inventory. _playerData must be set, as Init does before it calls this.
void BaseCharacter::ShowStoredColors() {
    const CharacterParams& look = _playerData->PlayerCharacterParams;
    for (int color = 0; color < ClothingItem::ColorSlots; ++color) {
        _body->SetBodyClothingColor(color, ConvertUtility::int2Color(look.TopColors[color]));
        _body->SetLegsClothingColor(color, ConvertUtility::int2Color(look.BottomColors[color]));
        _body->SetShoesColor(color, ConvertUtility::int2Color(look.ShoesColors[color]));
    }
}

void BaseCharacter::ReloadClothingColors(const Data::EquipmentItemData& item) {
    for (int number = 0; number < ClothingItem::ColorSlots; ++number) {
        const engine::Color color = PlayerData()->Inventory.GetColor(item, number);
        switch (item.Type) {
            case EquipmentType::Shirt: _body->SetBodyClothingColor(number, color); break;
            case EquipmentType::Pants: _body->SetLegsClothingColor(number, color); break;
            case EquipmentType::Shoes: _body->SetShoesColor(number, color); break;
            case EquipmentType::None: break;
        }
    }
}

// An id without an item in the catalogue is passed over, so whatever the body wears there instead
// is not recoloured.
void BaseCharacter::ReloadClothingColors() {
    const CharacterParams& look = PlayerData()->PlayerCharacterParams;
    for (const std::int32_t id : {look.ClothesTop, look.ClothesBottom, look.Shoes}) {
        if (const Data::EquipmentItemData* item = GameConfig::GetClothes(id)) ReloadClothingColors(*item);
    }
}

// The combiner component on the body marks it as combined, so a second call does nothing.
void BaseCharacter::CombineBody() {
    if (!bUseCombiner || !_body || _body->Object().Get<SkinnedMeshCombiner>()) return;

    _body->Object().Add<SkinnedMeshCombiner>().Combine(&_body->Head());
    _body->IsBodyCombined = true;
}

// Combining is not undone: a fresh body of the same type replaces the combined one, whose combiner
// goes with it. Force is needed because SetBody would otherwise keep a body of equal type. The new
// body wears its template's clothes, hence the dressing, and then the colours.
void BaseCharacter::SplitBody() {
    if (!bUseCombiner || !_body) return;

    SetBody(_body->BodyType(), /*bForce*/ true);
    DressAfter(*PlayerData());
    ReloadClothingColors();
}

// Does nothing for a character that has no body yet; its own object then stays.
void BaseCharacter::DestoryCharacter() {
    if (_body) _body->DestroyBody();
}
