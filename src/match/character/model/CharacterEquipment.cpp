#include "match/character/model/CharacterEquipment.h"

#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "data/items/RacketInfo.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Math.h"
#include "engine/scene/Scene.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterResourcesLoader.h"
#include "match/character/model/Racket.h"

namespace {

/// In the racket's own axes. The left hand carries it by the throat.
constexpr glm::vec3 LeftHandShift{0.015f, -0.25f, -0.025f};

/// Lays the racket along the z axis of a hand's pivot.
engine::Placement Held(glm::vec3 shift = {}) {
    const glm::quat rotation = engine::Euler(90, 0, 0);
    return {.Position = rotation * shift, .Rotation = rotation};
}

}  // namespace

void CharacterEquipment::Init(BaseCharacter& character) {
    BaseCharacterComponent::Init(character);
    Subscribe(character.NewCharacterBody_E, this, &CharacterEquipment::OnNewCharacterBody, true);
}

void CharacterEquipment::OnNewCharacterBody() {
    _currentRacquet = nullptr;
    TakeRacquet(/*show*/ true, /*rightHand*/ true);
}

void CharacterEquipment::TakeRacquet(bool show, bool rightHand) {
    if (!_currentRacquet) {
        CreateRacket(_character->PlayerData()->PlayerCharacterParams.UsedRacket(), rightHand);
        _currentRacquet->Object().SetActive(show);
        return;
    }

    engine::SceneObject& racket = _currentRacquet->Object();
    racket.SetActive(show);
    racket.SetParent(&Hand(rightHand), engine::Attach::KeepLocal);
    racket.Transform().SetLocal(rightHand ? Held() : Held(LeftHandShift));
    racket.Transform().Snap();
}

void CharacterEquipment::ChangeRacket(std::int32_t racketId) {
    if (_currentRacquet) Destroy(_currentRacquet->Object());
    CreateRacket(racketId, /*rightHand*/ true);
}

void CharacterEquipment::CreateRacket(std::int32_t racketId, bool rightHand) {
    const engine::SceneObject::Recipe prefab = GetRacquetPref(racketId);
    AutobugAssertation::IsNotNull(prefab, "Racket model not found");
    _currentRacquet = &engine::Instantiate<Racket>(prefab, &Hand(rightHand), Held());
}

engine::SceneObject& CharacterEquipment::Hand(bool right) const {
    const CharacterBody& body = *_character->Body();
    return (right ? body.HandPivot() : body.HandPivotLeft()).Object();
}

glm::vec3 CharacterEquipment::RacketCenter() const {
    return _currentRacquet->RacketCenter();
}

glm::vec3 CharacterEquipment::GetRacketCenterWithHeight(float height) const {
    return engine::WithY(RacketCenter(), height);
}

engine::SceneObject::Recipe CharacterEquipment::GetRacquetPref(std::int32_t racketId) {
    const Data::RacketInfo* racket = GameConfig::GetRacket(racketId);
    return CharacterResourcesLoader::GetRacketPrefab((racket ? *racket : GameConfig::RacquetList().front()).PrefabPath);
}
