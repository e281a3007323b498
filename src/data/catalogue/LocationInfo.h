#pragma once

#include <string>

#include "core/types/SurfaceType.h"
#include "data/catalogue/ClubTypes.h"
#include "data/items/Price.h"

namespace Data {

/// A place where a club can be: GameConfig::GetClub.
struct LocationInfo {
    ClubTypes Type = ClubTypes::Empty;
    Data::Price Price;
    std::string NameKey = "club.name.title";
    std::string DescriptionKey = "club.name.description";
    std::string SceneName;
    std::string Icon;
    std::string WideIcon;
    SurfaceType Surface_Type = SurfaceType::Clay;

    LocationInfo() = default;
    LocationInfo(ClubTypes type, std::int32_t coins, SurfaceType surface);

    std::string LocalizedName() const;

    template <class V> static void Fields(V& v) {
        v("Type", &LocationInfo::Type);
        v("Price", &LocationInfo::Price);
        v("Surface", &LocationInfo::Surface_Type);
        v("NameKey", &LocationInfo::NameKey);
        v("DescriptionKey", &LocationInfo::DescriptionKey);
        v("SceneName", &LocationInfo::SceneName);
        v("Icon", &LocationInfo::Icon);
        v("WideIcon", &LocationInfo::WideIcon);
    }
};

}  // namespace Data
