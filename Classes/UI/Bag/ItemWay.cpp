/*
 * Keeps one table of ways, by type of item, and follows them. Static ItemWays objects fill the
 * table while the program starts, so a new way needs a row but no change here. FollowItem goes
 * through the row's conditions in a fixed order and stops at the first that fails, before it
 * closes or opens a screen.
 */
#include "Classes/UI/Bag/ItemWay.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"

static std::map<int, ItemWay>& all() {
    // Created on first use, so it exists whichever file registers its ways first.
    static std::map<int, ItemWay> ways;
    return ways;
}

ItemWays::ItemWays(std::initializer_list<std::pair<std::vector<int>, ItemWay>> ways) {
    for (const auto& [types, way] : ways)
        for (int type : types) all().emplace(type, way);
}

const ItemWay* ItemWays::Find(int itemType) { return ::Find(all(), itemType); }

bool CanFollowItem(const T_ItemInfo& item) {
    const ItemWay* way = ItemWays::Find(item.ItemType);
    return way && (!way->isWanted || way->isWanted(item));
}

void FollowItem(const T_ItemInfo& item) {
    const ItemWay* way = ItemWays::Find(item.ItemType);
    // Also covers a missing way, so the pointer may be used below.
    if (!CanFollowItem(item)) return;
    if (way->building && Refuse(!my<Player_Building>()->IsBuilt(way->building), way->unbuilt)) return;
    if (way->feature && !Player_Power::m_pThis->CheckFeatureOpen(way->feature)) return;
    if (way->isOpen && !way->isOpen()) return;
    // Comes after all the checks, so that a refused player keeps the bag.
    if (way->leaves && BagFrameNew::m_pThis->IsShow()) ItemEntranceFrame::m_pThis->Close(false);
    if (way->open) way->open(item);
}
