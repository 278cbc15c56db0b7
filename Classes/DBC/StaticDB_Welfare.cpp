/*
 * Sorts the sections of the alliance's welfare file by TypeID into four tables. One load fills
 * them all, whichever getter comes first, and also sets Unlimited.
 */
#include "Classes/DBC/StaticDB_Welfare.h"

#include "Classes/DBC/Table.h"

enum E_Section { Gifts = 1, Chests = 2, Sources = 4, PersonalChests = 5 };
constexpr u16 Item = 5;

// A plain variable: reading it starts no load, so call one of the getters first. It is 0 until the
// section of sources has been read.
i32 StaticDB::Unlimited;
static Table<&DomainWelfareGiftsInfo::GiftsID> s_gifts;
static Table<&DomainWelfareChestsInfo::ChestsID> s_chests;
static Table<&DomainWelfarePersonalChestInfo::ChestsID> s_personalChests;
// Keyed by Order, not by SourceType, so walking from begin to end gives the sources in ascending
// Order.
static Table<&DomainWelfareSourceInfo::Order> s_sources;

// The file gives only id and amount, and the kind is always Item: 101 and 5 become {Item, 101, 5}.
// The items go into the record already stored in the table, hence the reference.
static void readChest(XmlRow row) {
    struct Content {
        u16 id;
        i32 amount;
    };
    DomainWelfareChestsInfo& chest = s_chests.add(Read<DomainWelfareChestsInfo>(row));
    for (const auto& [id, amount] : std::vector<Content>(row("ItemID").from(1)))
        chest.items.push_back({Item, id, amount});
}

static DataFile _loadDomainWelfareInfo("kq_data/ConsortiaWelfare.xml", [](XmlRow root) {
    for (XmlRow section : root) {
        const int kind = section("TypeID");
        if (kind == Sources) StaticDB::Unlimited = section("Unlimited");
        for (XmlRow row : section) {
            if (kind == Gifts) s_gifts.add(Read<DomainWelfareGiftsInfo>(row));
            if (kind == Chests) readChest(row);
            if (kind == Sources) s_sources.add(Read<DomainWelfareSourceInfo>(row));
            if (kind == PersonalChests) s_personalChests.add(Read<DomainWelfarePersonalChestInfo>(row));
        }
    }
});

const DomainWelfareGiftsInfo* StaticDB::GetDomainWelfareInfo(u16 gifts) {
    return _loadDomainWelfareInfo(s_gifts)[gifts];
}

const DomainWelfareChestsInfo* StaticDB::GetDomainWelfareChestsInfo(u16 chest) {
    return _loadDomainWelfareInfo(s_chests)[chest];
}

const DomainWelfarePersonalChestInfo* StaticDB::GetDomainWelfarePersonalChestInfo(u16 chest) {
    return _loadDomainWelfareInfo(s_personalChests)[chest];
}

StaticDB::DomainWelfareSources::const_iterator StaticDB::GetDomainWelfareSourceInfoesBegin() {
    return _loadDomainWelfareInfo(s_sources).begin();
}

StaticDB::DomainWelfareSources::const_iterator StaticDB::GetDomainWelfareSourceInfoesEnd() {
    return _loadDomainWelfareInfo(s_sources).end();
}
