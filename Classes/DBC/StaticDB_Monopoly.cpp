#include "Classes/DBC/StaticDB_Monopoly.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Prices.h"

static T_MonopolyConfig s_monopoly;

static DataFile _loadMonopolyConfig("kq_data/Monopoly.xml", [](XmlRow root) {
    enum { Types = 1, Places, GroupRanks, Goods, Gifts, TurnsRanks };
    s_monopoly = Read<T_MonopolyConfig>(root);
    for (XmlRow group : root) {
        const int type = group("Type");
        if (type == Types) Append(s_monopoly.types, group);
        if (type == GroupRanks) Append(s_monopoly.groupRanks, group);
        if (type == Goods) Append(s_monopoly.shop, group);
        if (type == Gifts) Append(s_monopoly.gifts, group);
        if (type == TurnsRanks) Append(s_monopoly.turnsRanks, group);
        for (XmlRow row : group)
            if (type == Places) s_monopoly.grids.push_back(row("P1"));
    }
    std::ranges::reverse(s_monopoly.groupRanks);  // the last row that fits counts
    std::ranges::reverse(s_monopoly.turnsRanks);
});

const T_MonopolyConfig& StaticDB::GetMonopolyConfig() { return _loadMonopolyConfig(s_monopoly); }

// Several relics together are cheaper.
int T_MonopolyConfig::PriceOf(int draws) const {
    return draws == 1 ? Consume : Prices::ReducedTo(Consume * draws, Discount);
}

const T_MonopolyGrideType* StaticDB::GetMonopolyGridTypeConfig(u16 type) {
    return First(GetMonopolyConfig().types, &T_MonopolyGrideType::ID, type);
}

const T_MonopolyGridLv* StaticDB::GetMonopolyGridLvConfig(u16 type, u16 level) {
    const T_MonopolyGrideType* grid = GetMonopolyGridTypeConfig(type);
    return grid ? First(grid->levels, &T_MonopolyGridLv::LatticeID, i32(level)) : nullptr;
}

int StaticDB::GetMonopolyGridsConfig(u32 index) {
    const std::vector<i32>& grids = GetMonopolyConfig().grids;
    return index < grids.size() ? grids[index] : 0;
}

static const T_MonopolyRank* rankIn(const std::vector<T_MonopolyRank>& ranks, u32 rank) {
    const auto found = std::ranges::find_if(ranks, [=](const T_MonopolyRank& row) { return i64(row.P1) <= rank; });
    return found == ranks.end() ? nullptr : &*found;
}
const T_MonopolyRank* StaticDB::GetMonopolyGroupRank(u32 rank) { return rankIn(GetMonopolyConfig().groupRanks, rank); }
const T_MonopolyRank* StaticDB::GetMonopolyTurnsRank(u32 rank) { return rankIn(GetMonopolyConfig().turnsRanks, rank); }

const T_MonopolyGift* StaticDB::GetMonopolyGift(u16 id) {
    return First(GetMonopolyConfig().gifts, &T_MonopolyGift::ID, id);
}
