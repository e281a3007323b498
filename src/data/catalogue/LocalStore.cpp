#include "data/catalogue/LocalStore.h"

#include "data/catalogue/GameData.h"
#include "engine/base/Format.h"

void Data::LocalStore::ReportPrices(GameData& catalogue) {
    for (ProductInfo& product : catalogue.Products) {
        const float price = product.ReferenceUsdPriceValue;
        product.SetStorePrice(engine::Format("${0:N2}", price), price, "USD");
    }
}
