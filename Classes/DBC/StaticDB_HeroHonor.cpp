/*
 * Keeps the honor price of each numbered hero draw and the highest price among them. The getters
 * only read what the loader has stored, so the file must be loaded before.
 */
#include "Classes/DBC/StaticDB_HeroHonor.h"

#include "Classes/DBC/Table.h"

static std::map<u8, i32> s_prices;
static i32 s_highest;

static DataFile _loadHeroHonorLoteryInfo("kq_data/HeroHonorLottery.xml", [](XmlRow root) {
    s_highest = 0;
    for (XmlRow row : root) {
        const i32 price = s_prices[u8(row("Number"))] = row("Honor");
        s_highest = std::max(s_highest, price);
    }
});

i32 StaticDB::GetHeroDrawHonor(u8 draw) {
    const auto found = s_prices.find(draw);
    // Tells an unknown draw apart from a price of 0.
    return found == s_prices.end() ? -1 : found->second;
}

i32 StaticDB::GetHeroDrawMaxHonor() { return s_highest; }
int StaticDB::GetHeroDrawMaxHonorCount() { return int(s_prices.size()); }
