#pragma once

#include "data/items/Equipment.h"

namespace Data {

/// A racket of the catalogue: GameConfig::GetRacket.
struct RacketInfo : Equipment {
    std::int32_t ID = 0;
    std::string PrefabPath;
    std::string IconPath;

    RacketInfo() = default;
    explicit RacketInfo(std::int32_t id) : ID(id) {}
    RacketInfo(std::int32_t id, std::string nameKey, const std::string& skin) : ID(id) {
        NameKey = std::move(nameKey);
        SetSkin(skin);
    }

    /// Names the model and the icon.
    void SetSkin(const std::string& skin) {
        PrefabPath = "Racket_" + skin;
        IconPath = "r" + skin;
    }

    /// Whether it is still worth buying for somebody who owns these.
    bool IsActualRacket(std::span<const RacketInfo* const> purchased) const { return CanBeBetterThanAll(purchased); }

    /// What messages say of a racket; the catalogue's file holds more.
    template <class V> static void Fields(V& v) {
        v("Id", &RacketInfo::ID);
        v("NameKey", &RacketInfo::NameKey);
        v("Level", &RacketInfo::Level);
        v("Price", &RacketInfo::Price);
        v("SkillCap", &RacketInfo::SkillCap);
    }
};

}  // namespace Data
