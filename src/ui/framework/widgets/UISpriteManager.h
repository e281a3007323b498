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
/// A top and a bottom colour, as every graphic takes them.
using GradientColors = engine::Gradient;
}  // namespace UI

/// Which picture or colour shows a thing. No look-up fails: what is missing gives the magenta ErrorSprite, unless it
/// says otherwise here.
class UISpriteManager {
public:
    /// Coins, premium coins and energy have one; `enough` changes nothing.
    static engine::UiSprite GetCurrencyIcon(Data::CurrencyType priceCurrency, bool enough = true);
    static engine::Color GetPriceTopColor(Data::CurrencyType currency, bool enough);
    static engine::Color GetPriceBottomColor(Data::CurrencyType currency, bool enough);
    /// For an amount on navy or on a button.
    static engine::Gradient GetPriceGradient(Data::CurrencyType currency, bool enough);

    /// Daylight that deepens with the level; white over black for a level that no item has.
    static UI::GradientColors GetEquipmentBackgroundColors(int level);
    /// The plate under an item's level.
    static engine::UiSprite GetRacketLevelBackground(int level);

    /// By a portrait's path or a coach's id; a silhouette for an unknown one.
    static engine::UiSprite GetHeroIcons(std::string_view skinId);
    static engine::UiSprite GetCharacterBodyIcon(const CharacterSkinInfo& skin);
    static engine::UiSprite GetRacketIcon(std::string_view skinId);
    static engine::UiSprite GetRacketIcon(const Data::RacketInfo& racket);
    static engine::UiSprite GetShoesIcon(std::string_view skinId);
    /// Of a garment or a pair of shoes; empty when it has none.
    static engine::UiSprite GetEquipmentIcon(const Data::EquipmentItemData& data);
    static engine::UiSprite GetProductPicture(const Data::ProductInfo& product);
    /// The coach down to the waist; GetHeroIcons has the portrait.
    static engine::UiSprite GetCoachPicture(const Data::CoachInfo& coach);
    /// Square, and 12:5.
    static engine::UiSprite GetLocationIcon(ClubTypes location);
    static engine::UiSprite GetLocationWideIcon(ClubTypes location);
    static engine::UiSprite GetTournamentLogo(std::string_view logo);
    static engine::UiSprite GetClanIcon(std::string_view iconPath);
    static engine::UiSprite GetActionIcon(std::string_view iconPath);

    /// Only the first three places have these.
    static engine::UiSprite LoadCupIcon(int place);
    static std::optional<engine::Gradient> GetLeagueCupGradient(int place);

    /// For the letters, the digits and the arrows; empty for other keys.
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
    /// For a picture that must not be missing: the ErrorSprite in place of an empty one.
    static engine::UiSprite OrErrorSprite(engine::UiSprite sprite);
};
