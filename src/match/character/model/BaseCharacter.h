#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "core/types/BodyTypes.h"
#include "core/types/ClubViewActivities.h"
#include "core/types/PlayerCourtSides.h"
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Character;
class CharacterBody;
class FacialAnimationController;
struct PlayerData;
namespace Data {
struct EquipmentItemData;
}

enum class CharacterTypes { Player, Opponent, ClubMember };
ENUM_NAMES(CharacterTypes, Player, Opponent, ClubMember)

/// Anybody on screen: a profile, and a body dressed after it. Bodies come and go; who listens here outlives them.
///
/// The body is what moves, so the character's own object is a child of the body's: read and place a character through
/// RootTransform.
class BaseCharacter : public engine::Component {
public:
    struct CharacterClickEventArgs {
        ::Character* Character;
        glm::vec3 CharacterPosition;
        ClubViewActivities ClubActivity;
    };
    struct NewCharacterBodyEventArgs {
        CharacterBody* NewBody;
    };

    /// A developer's switch: whether CombineBody and SplitBody do anything.
    static inline bool bUseCombiner = false;

    static inline engine::Event<const CharacterClickEventArgs&> CharacterClicked;

    /// A new body has taken over. It still wears the clothes of its template.
    engine::Event<const NewCharacterBodyEventArgs&> NewCharacterBody_E;

    /// The events of CharacterBody with these names, from whichever body the character has.
    engine::Event<> ServeHitAnimation_E, EndHitAnimation_E, ShotAnimationImpact_E, AnimatorMove_E;

    CharacterTypes CharacterType = CharacterTypes::Player;

    /// Dresses the character and initializes its components. An opponent keeps the default colours of the items.
    void Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, PlayerCourtSides courtSide);

    /// The profile that the character was given; an empty one before that.
    const std::shared_ptr<::PlayerData>& PlayerData();
    void SetPlayerData(std::shared_ptr<::PlayerData> playerData) { _playerData = std::move(playerData); }

    /// The present body; none before the first dressing.
    CharacterBody* Body() const { return _body.Get(); }
    ::FacialAnimationController* FacialAnimationController() const;

    /// The body's transform, or the character's own while there is no body.
    engine::Transform& RootTransform() const;

    /// Puts the character in a place at once: no picture shows the way there.
    void SetPosition(glm::vec3 position);

    /// Makes or replaces the body and dresses it. Ids that the catalogue does not know give the skin's defaults; the
    /// body type must be known, so take it from PlayerDataUtility::GetSkin where it comes from outside.
    void SetBodyItems(BodyTypes bodyType, std::int32_t topId, std::int32_t bottomId, std::int32_t shoesId);

    /// Makes the body that the profile describes, in its clothes.
    void DressAfter(const ::PlayerData& playerData);

    /// Replaces the body if its type is another, or by force. A character without a body gets none.
    CharacterBody* SetBody(BodyTypes bodyType, bool bForce = false);

    /// Shows the colours that the owner has chosen: for one item, or for everything the profile says is worn.
    void ReloadClothingColors(const Data::EquipmentItemData& item);
    void ReloadClothingColors();

    /// A combined body is one mesh and takes no clothes: split it, change them, combine it again.
    void CombineBody();
    void SplitBody();

    /// Destroys the body, and with it the character.
    void DestoryCharacter();

protected:
    virtual void OnClick() {}

private:
    void CreateBody(BodyTypes bodyType);
    void InstantiateBody(BodyTypes bodyType);
    void LinkBodyEvents();
    void InitFacialAnimation();
    void TakeTurnByType();
    void ShowStoredColors();

    std::shared_ptr<::PlayerData> _playerData;
    engine::Ref<CharacterBody> _body;
    engine::Connections _bodyEvents;
};
