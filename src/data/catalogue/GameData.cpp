/*
 * Reads the catalogue and the tournament schedule from JSON, then links the records that name each
 * other by id. Where the file's layout differs from the item's own, a row type derived from the
 * item lists the extra fields, its OnDeserialized turns them into members of the item, and
 * ReadRows keeps only the item part. The links are plain pointers into the lists, so they are made
 * last, when the lists are complete. The choice of tops for a player uses GameConfig's built-in
 * clothes instead of the catalogue.
 */
#include "data/catalogue/GameData.h"

#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/EquipmentChoice.h"
#include "engine/storage/Resources.h"

namespace Data {

namespace {

/// A colour written as "#RRGGBB".
struct HexColor {
    engine::Color Value = engine::Color::White;

    engine::Json ToJson() const { return "#" + Value.ToHex(); }
    // Value changes only if the text parses; otherwise the colour it had stays and the result is
    // false.
    bool FromJson(const engine::Json& json) {
        const auto color = engine::Color::Parse(json.ToText().value_or(""));
        if (color) Value = *color;
        return color.has_value();
    }
};

// The file says more of an item than messages do, so its rows have their own lists of fields.

/// In the file, the bonuses are an object of skills and levels, and all of them end at the item's cap.
template <class Item> struct EquipmentRow : Item {
    engine::OrderedMap<SkillPointType, std::int32_t> Bonuses;

    // Appends to Params, so whatever is already there stays in front. A bonus of 3 on an item with
    // a cap of 10 becomes {skill, 3, 10}.
    void OnDeserialized() {
        for (const auto& [skill, value] : Bonuses) this->Params.push_back({skill, value, this->SkillCap});
    }

    template <class V> static void Fields(V& v) {
        Item::Fields(v);
        v("Bonuses", &EquipmentRow::Bonuses);
        v("Unlock", &EquipmentRow::UnlockRequirements);
    }
};

struct RacketRow : EquipmentRow<RacketInfo> {
    std::string Skin;

    // This hides the base's function and does not override it, so the base's must be called by
    // name, or the bonuses would never reach Params.
    void OnDeserialized() {
        EquipmentRow::OnDeserialized();
        SetSkin(Skin);
    }

    template <class V> static void Fields(V& v) {
        EquipmentRow::Fields(v);
        v("Skin", &RacketRow::Skin);
    }
};

struct ShoesRow : EquipmentRow<ShoesEquipmentItemData> {
    HexColor Main;
    HexColor Second;

    // Type and Slot are the same for all shoes, so they are set here, over anything read before.
    void OnDeserialized() {
        EquipmentRow::OnDeserialized();
        DefaultMainColor = Main.Value;
        DefaultSecondColor = Second.Value;
        Type = EquipmentType::Shoes;
        Slot = EquipmentSlot::Shoes;
    }

    template <class V> static void Fields(V& v) {
        EquipmentRow::Fields(v);
        v("PrefabName", &ShoesRow::PrefabName);
        v("IconName", &ShoesRow::IconName);
        v("MainColor", &ShoesRow::Main);
        v("SecondColor", &ShoesRow::Second);
    }
};

struct ProductRow : ProductInfo {
    // The base is initialised before these members, so both start from ProductInfo's own gradient.
    // Where no colour is parsed, OnDeserialized writes that default back.
    HexColor Top{GradientTop};
    HexColor Bottom{GradientBottom};

    void OnDeserialized() {
        GradientTop = Top.Value;
        GradientBottom = Bottom.Value;
    }

    template <class V> static void Fields(V& v) {
        ProductInfo::Fields(v);
        v("GradientTop", &ProductRow::Top);
        v("GradientBottom", &ProductRow::Bottom);
    }
};

// The assignment copies only the Item part of each row. Members of the row itself, such as Bonuses
// or Skin, are dropped here, so OnDeserialized must have used them by then.
template <class Row, class Item> void ReadRows(const engine::Json& json, std::vector<Item>& items) {
    const auto rows = json.As<std::vector<Row>>();
    items.assign(rows.begin(), rows.end());
}

}  // namespace

GameData GameData::Read(const engine::Json& catalogue, const engine::Json& schedule) {
    GameData data;
    ReadRows<RacketRow>(catalogue["Rackets"], data.Rackets);
    ReadRows<ShoesRow>(catalogue["Shoes"], data.Shoes);
    ReadRows<ProductRow>(catalogue["Products"], data.Products);
    engine::ReadJson(catalogue["Clubs"], data.Clubs);
    engine::ReadJson(catalogue["JoinTournament"], data.JoinTournament);
    engine::ReadJson(catalogue["Achievements"], data.Achievements.Achievements);
    engine::ReadJson(catalogue["Tournaments"], data.Tournaments.Tournaments);
    engine::ReadJson(schedule, data.Tournaments.Schedule);
    // Moving the result hands over the vectors' buffers, so the links survive it. Adding records
    // later could reallocate a list and leave them dangling.
    data.ResolveIds();
    return data;
}

GameData GameData::Load() {
    const auto catalogue = engine::Resources::Load<engine::Json>("GameData");
    const auto schedule = engine::Resources::Load<engine::Json>("TournamentSchedule");
    AutobugAssertation::IsTrue(catalogue && schedule, "GameData asset must be assigned");
    return Read(*catalogue, *schedule);
}

void GameData::ResolveIds() {
    for (ProductInfo& product : Products) {
        // An id that matches no product sets BaseProduct to null.
        if (!product.BaseProductId.empty()) product.BaseProduct = FindProduct(product.BaseProductId);
    }
    for (TournamentScheduleRecord& record : Tournaments.Schedule) {
        // Searches from the front, so of two tournaments with one id the first is linked, unlike
        // products. Without a match the record's pointer is left as it was.
        const auto found = std::ranges::find(Tournaments.Tournaments, record.TournamentId, &TournamentInfo::Id);
        if (found != Tournaments.Tournaments.end()) record.Tournament = &*found;
    }
}

const ProductInfo* GameData::FindProduct(std::string_view productId) const {
    const auto found = std::ranges::find(Products.rbegin(), Products.rend(), productId, &ProductInfo::Id);
    return found == Products.rend() ? nullptr : &*found;
}

ProductInfo* GameData::FindProduct(std::string_view productId) {
    // as_const selects the const overload; without it this function would call itself forever. The
    // cast is sound because the object is not const here.
    return const_cast<ProductInfo*>(std::as_const(*this).FindProduct(productId));
}

// The result follows the order of the clothes table and points into it. Hidden items are matched
// by id.
std::vector<const EquipmentItemData*> GameData::GetTopClothesForPlayer(const PlayerData& playerData) {
    const Gender gender = PlayerDataUtility::GetCharacterGender(playerData);
    std::vector<const EquipmentItemData*> tops;
    for (const EquipmentItemData& item : GameConfig::Clothes()) {
        const bool isHidden = std::ranges::count(playerData.Inventory.HiddenClothes, item.Id) > 0;
        if (item.Gender == gender && item.Covers(EquipmentSlot::Top) && !isHidden) tops.push_back(&item);
    }
    return tops;
}

}  // namespace Data
