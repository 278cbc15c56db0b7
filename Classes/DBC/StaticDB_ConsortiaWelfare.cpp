#include "Classes/DBC/StaticDB_ConsortiaWelfare.h"

#include "Classes/DBC/Table.h"

enum E_WelfareGroup { Welfare_Gifts = 1, Welfare_Chests = 2, Welfare_Sources = 4, Welfare_PersonalChests = 5 };

static std::vector<DomainWelfareInfo> s_gifts;
static std::vector<DomainWelfareChestsInfo> s_chests, s_personalChests;
static std::vector<DomainWelfareSourceInfo> s_sources;
static i32 s_unlimited = 0;

static std::vector<TypeResInfoBig> items(XmlValue text) {
    constexpr u16 Item = 5;
    std::vector<TypeResInfoBig> rewards;
    for (const ItemInfo& item : std::vector<ItemInfo>(text.of(2))) rewards.push_back({Item, item.id, item.count});
    return rewards;
}

static DataFile _loadConsortiaWelfare("kq_data/ConsortiaWelfare.xml", [](XmlRow root) {
    for (XmlRow group : root) {
        const int type = group("TypeID");
        if (type == Welfare_Sources) s_unlimited = group("Unlimited");
        for (XmlRow row : group) {
            if (type == Welfare_Gifts) s_gifts.push_back(Read<DomainWelfareInfo>(row));
            if (type == Welfare_Sources) s_sources.push_back(Read<DomainWelfareSourceInfo>(row));
            if (type == Welfare_Chests)
                s_chests.emplace_back(Read<DomainWelfareChestsInfo>(row)).rewards = items(row("ItemID"));
            if (type == Welfare_PersonalChests)
                s_personalChests.emplace_back(Read<DomainWelfareChestsInfo>(row)).rewards = row("ItemID").of(3);
        }
    }
    std::ranges::stable_sort(s_sources, {}, &DomainWelfareSourceInfo::Order);
});

const DomainWelfareInfo* StaticDB::GetDomainWelfareInfo(u16 gift) {
    return First(_loadConsortiaWelfare(s_gifts), &DomainWelfareInfo::GiftsID, gift);
}
const DomainWelfareChestsInfo* StaticDB::GetDomainWelfareChestsInfo(u16 level) {
    return First(_loadConsortiaWelfare(s_chests), &DomainWelfareChestsInfo::ChestsID, level);
}
const DomainWelfareChestsInfo* StaticDB::GetDomainWelfarePersonalChestInfo(u16 chest) {
    return First(_loadConsortiaWelfare(s_personalChests), &DomainWelfareChestsInfo::ChestsID, chest);
}
const std::vector<DomainWelfareSourceInfo>& StaticDB::GetDomainWelfareSources() {
    return _loadConsortiaWelfare(s_sources);
}
i32 StaticDB::GetDomainWelfareUnlimited() { return _loadConsortiaWelfare(s_unlimited); }
