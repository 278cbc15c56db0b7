/*
 * Turns the board game's XML into one T_MonopolyConfig and answers lookups from it.
 * T_MonopolyConfig::Of reads the root's own fields first, then uses each group's type number to
 * decide which list its rows belong to. The StaticDB functions reach the result through
 * GetMonopolyConfig. Pointers they return lead into s_monopoly, so they don't outlast another read
 * of the file.
 */
#include "Classes/DBC/StaticDB_Monopoly.h"

#include "Classes/DBC/Append.h"

static T_MonopolyConfig s_monopoly;

static DataFile _loadMonopolyConfig("kq_data/Monopoly.xml",
                                    [](XmlRow root) { s_monopoly = T_MonopolyConfig::Of(root); });

T_MonopolyConfig T_MonopolyConfig::Of(XmlRow root) {
    // The values have to match Type in the XML, so their order matters.
    enum { Types = 1, Places, GroupRanks, Goods, Gifts, TurnsRanks };
    T_MonopolyConfig all = Read<T_MonopolyConfig>(root);
    for (XmlRow group : root) {
        const int type = group("Type");
        if (type == GroupRanks) Append(all.groupRanks, group);
        if (type == Goods) Append(all.shop, group);
        if (type == Gifts) Append(all.gifts, group);
        if (type == TurnsRanks) Append(all.turnsRanks, group);
        for (XmlRow row : group) {
            if (type == Types) all.types.add(Read<T_MonopolyGrideType>(row)).levels.read(row);
            // The order of the rows is the order of the ring; the first row is index 0.
            if (type == Places) all.grids.push_back(row("P1"));
        }
    }
    std::ranges::reverse(all.groupRanks);  // the last row that fits counts
    std::ranges::reverse(all.turnsRanks);
    return all;
}

const T_MonopolyConfig& StaticDB::GetMonopolyConfig() { return _loadMonopolyConfig(s_monopoly); }

// Several relics together are cheaper.
int T_MonopolyConfig::PriceOf(int draws) const {
    // Discount is the share still paid, and fractions round up: at 25 each and 85 percent, ten
    // cost 250 * 0.85 = 212.5, so 213.
    return draws == 1 ? Consume : int(std::ceil(float(Consume * draws) * (float(Discount) / 100.0f)));
}

// A negative number passed as the index becomes a huge one and gives 0 as well.
int T_MonopolyConfig::TypeAt(u32 index) const { return index < grids.size() ? grids[index] : 0; }

const T_MonopolyGrideType* T_MonopolyConfig::Type(u16 type) const { return types[type]; }

const T_MonopolyGridLv* T_MonopolyConfig::Level(u16 type, u16 level) const {
    const T_MonopolyGrideType* grid = Type(type);
    return grid ? grid->levels[level] : nullptr;
}

const T_MonopolyRank* T_MonopolyConfig::RankIn(const std::vector<T_MonopolyRank>& ranks, u32 rank) {
    // With first ranks 11, 4 and 1 in the reversed list, rank 5 skips 11 and stops at 4. The cast
    // to i64 keeps the comparison with the unsigned rank a signed one.
    const auto found = std::ranges::find_if(ranks, [=](const T_MonopolyRank& row) { return i64(row.P1) <= rank; });
    return found == ranks.end() ? nullptr : &*found;
}

const T_MonopolyGrideType* StaticDB::GetMonopolyGridTypeConfig(u16 type) { return GetMonopolyConfig().Type(type); }
const T_MonopolyGridLv* StaticDB::GetMonopolyGridLvConfig(u16 type, u16 level) {
    return GetMonopolyConfig().Level(type, level);
}
int StaticDB::GetMonopolyGridsConfig(u32 index) { return GetMonopolyConfig().TypeAt(index); }
const T_MonopolyRank* StaticDB::GetMonopolyGroupRank(u32 rank) {
    return T_MonopolyConfig::RankIn(GetMonopolyConfig().groupRanks, rank);
}
const T_MonopolyRank* StaticDB::GetMonopolyTurnsRank(u32 rank) {
    return T_MonopolyConfig::RankIn(GetMonopolyConfig().turnsRanks, rank);
}

const T_MonopolyGift* StaticDB::GetMonopolyGift(u16 id) {
    return First(GetMonopolyConfig().gifts, &T_MonopolyGift::ID, id);
}
