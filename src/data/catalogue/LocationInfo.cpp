#include "data/catalogue/LocationInfo.h"

#include "core/text/LocalizationManager.h"

namespace Data {

LocationInfo::LocationInfo(ClubTypes type, std::int32_t coins, SurfaceType surface)
    : Type(type),
      Price{coins, CurrencyType::Coins},
      NameKey(engine::Format("club.title.{0}", type)),
      DescriptionKey(engine::Format("club.description.{0}", type)),
      Surface_Type(surface) {}

std::string LocationInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

}  // namespace Data
