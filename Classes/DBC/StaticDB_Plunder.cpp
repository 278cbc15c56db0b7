/*
 * Reads Plunder.xml into four statics, all filled by the same loader. The item id and the heroes
 * to show come from the root itself, while the groups below it are told apart by TypeID: 1 holds
 * the costs by center level, 2 the activity gifts.
 */
#include "Classes/DBC/StaticDB_Plunder.h"

#include "Classes/DBC/Table.h"

static i32 s_item;
static std::vector<i32> s_shownHeroes;
static Table<&T_PlunderCenterLevelGoldCoin::CenterLevel> s_costs;
static std::vector<T_PlunderAcivityGift> s_gifts;

static DataFile _loadPlunderInfo("kq_data/Plunder.xml", [](XmlRow root) {
    s_item = root("PlunderId");
    s_shownHeroes = root("HeroId").pieces();
    for (XmlRow group : root) {
        if (u8(group("TypeID")) == 1) s_costs.read(group);
        if (u8(group("TypeID")) != 2) continue;
        // Gifts stay in file order, as they are kept in a list without a key.
        for (XmlRow row : group) s_gifts.push_back(Read<T_PlunderAcivityGift>(row));
    }
});

i32 StaticDB::GetPlunderItemID() { return _loadPlunderInfo(s_item); }

const std::vector<i32>& StaticDB::GetPlunderShowHeroID() { return _loadPlunderInfo(s_shownHeroes); }

const T_PlunderCenterLevelGoldCoin* StaticDB::GetPlunderCostCoinByCityLevel(i32 level) {
    return _loadPlunderInfo(s_costs)[level];
}

const std::vector<T_PlunderAcivityGift>& StaticDB::GetPlunderAcicityGift() { return _loadPlunderInfo(s_gifts); }
