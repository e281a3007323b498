#pragma once

#include <cstdint>

#include "engine/scene/SceneObject.h"
#include "match/character/model/BaseCharacterComponent.h"

class Racket;

/// The racket in a character's hand: Character::Equipment. There is none before the first TakeRacquet; from Init on,
/// every new body gets one by itself.
class CharacterEquipment : public BaseCharacterComponent {
public:
    void Init(BaseCharacter& character) override;

    /// Moves the racket into a hand, shown or hidden. If there is none yet, the profile's is made.
    void TakeRacquet(bool show, bool rightHand = true);

    /// Gives the character another racket, shown, in the right hand. The profile is not changed.
    void ChangeRacket(std::int32_t racketId);

    Racket* CurrentRacquet() const { return _currentRacquet.Get(); }

    /// These two throw when the character has no racket.
    glm::vec3 RacketCenter() const;
    glm::vec3 GetRacketCenterWithHeight(float height) const;

    /// An unknown id gives the catalogue's first racket.
    static engine::SceneObject::Recipe GetRacquetPref(std::int32_t racketId);

private:
    void OnNewCharacterBody();
    void CreateRacket(std::int32_t racketId, bool rightHand);
    engine::SceneObject& Hand(bool right) const;

    engine::Ref<Racket> _currentRacquet;
};
