#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/catalogue/ClubTypes.h"
#include "data/items/Price.h"
#include "engine/input/Key.h"
#include "engine/ui/draw/UiSprite.h"
#include "match/input/gamepad/GamepadGraphics.h"

struct CharacterSkinInfo;
namespace Data {
struct CoachInfo;
struct EquipmentItemData;
struct ProductInfo;
struct RacketInfo;
}  // namespace Data

namespace UI {
/// A top and a bottom colour, the form in which every graphic takes its colours.
using GradientColors = engine::Gradient;
}  // namespace UI

/// Finds the picture or the colours for a thing. No look-up fails: a missing picture is replaced by the magenta
/// ErrorSprite, unless a comment here says otherwise.
class UISpriteManager {
public:
    /// There are pictures for coins, premium coins and energy. `enough` changes nothing.
    static engine::UiSprite GetCurrencyIcon(Data::CurrencyType priceCurrency, bool enough = true);
    static engine::Color GetPriceTopColor(Data::CurrencyType currency, bool enough);
    static engine::Color GetPriceBottomColor(Data::CurrencyType currency, bool enough);
    /// The colours of an amount that stands on dark blue or on a button.
    static engine::Gradient GetPriceGradient(Data::CurrencyType currency, bool enough);

    /// Sky blue that deepens with the item's level; white over black for a level that no item has.
    static UI::GradientColors GetEquipmentBackgroundColors(int level);
    /// The plate under an item's level.
    static engine::UiSprite GetRacketLevelBackground(int level);

    /// Takes the path of a portrait or the id of a coach; an unknown one gives a silhouette.
    static engine::UiSprite GetHeroIcons(std::string_view skinId);
    static engine::UiSprite GetCharacterBodyIcon(const CharacterSkinInfo& skin);
    static engine::UiSprite GetRacketIcon(std::string_view skinId);
    static engine::UiSprite GetRacketIcon(const Data::RacketInfo& racket);
    static engine::UiSprite GetShoesIcon(std::string_view skinId);
    /// The picture of a garment or a pair of shoes; empty when it has none.
    static engine::UiSprite GetEquipmentIcon(const Data::EquipmentItemData& data);
    static engine::UiSprite GetProductPicture(const Data::ProductInfo& product);
    /// The coach down to the waist; GetHeroIcons has the portrait.
    static engine::UiSprite GetCoachPicture(const Data::CoachInfo& coach);
    /// The picture of a club: a square one, and one of 12:5.
    static engine::UiSprite GetLocationIcon(ClubTypes location);
    static engine::UiSprite GetLocationWideIcon(ClubTypes location);
    static engine::UiSprite GetTournamentLogo(std::string_view logo);
    static engine::UiSprite GetClanIcon(std::string_view iconPath);
    static engine::UiSprite GetActionIcon(std::string_view iconPath);

    /// Only the first three places have a cup and its colours.
    static engine::UiSprite LoadCupIcon(int place);
    static std::optional<engine::Gradient> GetLeagueCupGradient(int place);

    /// The picture of a letter, digit or arrow key; empty for other keys.
    static engine::UiSprite GetKeyboardSprite(engine::Key key);

    static UI::GamepadGraphics GetActiveGamepadGraphics() { return UI::GamepadGraphics::Active(); }
    static engine::UiSprite GetGamepadSprite(GamepadKey key) { return GetActiveGamepadGraphics().GetSprite(key); }
    static std::string GetGamepadSpriteText(GamepadAction action) {
        return GetActiveGamepadGraphics().GetSpriteText(action);
    }
    static std::string GetGamepadSpriteText(GamepadKey key) { return GetGamepadSpriteText(GamepadKey::None, key); }
    static std::string GetGamepadSpriteText(GamepadKey modifier, GamepadKey key) {
        return GetGamepadSpriteText({modifier, key});
    }

    static engine::UiSprite ErrorSprite();
    /// Returns the ErrorSprite in place of an empty picture: for pictures that must not be missing.
    static engine::UiSprite OrErrorSprite(engine::UiSprite sprite);
};
