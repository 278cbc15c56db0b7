/*
 * Sorts the rows of one XML file into four tables, by the TypeID of the group that holds them.
 * Each table is keyed by a field of its row type, and the getters pass it through the DataFile
 * before they look up a key or return the whole. Groups of other types leave no data.
 */
#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"

#include "Classes/DBC/Table.h"

enum E_WelfareGroup { Welfare_Gifts = 1, Welfare_Chests = 2, Welfare_Sources = 4, Welfare_PersonalChests = 5 };

static Table<&DomainWelfareInfo::GiftsID> s_gifts;
static Table<&DomainWelfareChestsInfo::ChestsID> s_chests, s_personalChests;
// Order is the key, so callers walk the sources in ascending order without sorting them.
static Table<&DomainWelfareSourceInfo::Order> s_sources;
static i32 s_unlimited = 0;

static std::vector<TypeResInfoBig> items(XmlValue text) {
    std::vector<TypeResInfoBig> rewards;
    for (const ItemInfo& item : std::vector<ItemInfo>(text.from(1)))
        rewards.push_back({GoodsKind::Item, item.id, item.count});
    return rewards;
}

static DataFile _loadConsortiaWelfare("kq_data/ConsortiaWelfare.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        const int type = group("TypeID");
        if (type == Welfare_Sources) s_unlimited = group("Unlimited");
        for (XmlRow row : group) {
            if (type == Welfare_Gifts) s_gifts.add(Read<DomainWelfareInfo>(row));
            if (type == Welfare_Sources) s_sources.add(Read<DomainWelfareSourceInfo>(row));
            // Read leaves `rewards` empty, so it is set on the row that add returns. This list has
            // only items and counts, and items() supplies the kind: item 7 with count 2 becomes
            // {Item, 7, 2}.
            if (type == Welfare_Chests) s_chests.add(Read<DomainWelfareChestsInfo>(row)).rewards = items(row("ItemID"));
            // Here the text converts to rewards directly, without a fixed kind.
            if (type == Welfare_PersonalChests)
                s_personalChests.add(Read<DomainWelfareChestsInfo>(row)).rewards = row("ItemID").from(1);
        }
    }
});

const DomainWelfareInfo* StaticDB::GetDomainWelfareInfo(u16 gift) { return _loadConsortiaWelfare(s_gifts)[gift]; }
const DomainWelfareChestsInfo* StaticDB::GetDomainWelfareChestsInfo(u16 level) {
    return _loadConsortiaWelfare(s_chests)[level];
}
const DomainWelfareChestsInfo* StaticDB::GetDomainWelfarePersonalChestInfo(u16 chest) {
    return _loadConsortiaWelfare(s_personalChests)[chest];
}
const std::map<u16, DomainWelfareSourceInfo>& StaticDB::GetDomainWelfareSources() {
    return _loadConsortiaWelfare(s_sources);
}
i32 StaticDB::GetDomainWelfareUnlimited() { return _loadConsortiaWelfare(s_unlimited); }
