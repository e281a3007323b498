#pragma once

namespace Data {

struct GameData;

/// Stands in for a platform's store, which would tell the price of every product: it asks the reference prices.
struct LocalStore {
    static void ReportPrices(GameData& catalogue);
};

}  // namespace Data
