/*
 * Picks items from the bag to cover a need for a resource. The constructor lists what is held,
 * UseWhole takes items from the front without exceeding the need, and UseMore covers the rest from
 * the back. Both return what remains: positive is missing, negative is surplus.
 */
#include "Classes/Logic/Bag/ItemSupplies.h"

#include <ranges>

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"

ItemSupplies::ItemSupplies(u16 resource, First first) {
    constexpr u16 SoulArmsPoints = 11;
    const int each = resource == SoulArmsPoints ? StaticDB::GetSoulArmsBook() : 1;
    std::vector<ItemInfo> held;
    CItemMgr::m_pThis->GetItemByItemType(Player_Res::GetItemTypeFromResType(resource), held);
    for (const ItemInfo& item : held) {
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(item.id);
        // Items worth nothing are dropped, so later divisions by value can't meet a zero.
        const i64 value = info && each ? i64(info->Data) / each : 0;
        if (value > 0 && item.count) m_supplies.push_back({item.id, value, item.count});
    }
    if (first == HighestNumber)
        std::ranges::sort(m_supplies, std::greater(), &Supply::item);
    else
        std::ranges::stable_sort(m_supplies, std::greater(), &Supply::value);
}

// A negative count puts items back and raises the need again.
void ItemSupplies::Supply::use(i64 count, i64& need) {
    used += count;
    left -= count;
    need -= count * value;
}

i64 ItemSupplies::GetTotal() const {
    i64 sum = 0;
    for (const Supply& supply : m_supplies) sum += (supply.left + supply.used) * supply.value;
    return sum;
}

i64 ItemSupplies::UseWhole(i64 need) {
    for (Supply& supply : m_supplies)
        if (need > 0) supply.use(std::min(supply.left, need / supply.value), need);
    return need;
}

i64 ItemSupplies::UseMore(i64 need) {
    // With one value of 100 and two of 10 already used for 130, 10 is missing; another 100
    // overshoots by 90, and the loop below returns both tens.
    for (Supply& supply : std::views::reverse(m_supplies))
        if (need > 0) supply.use(std::min(supply.left, (need + supply.value - 1) / supply.value), need);
    for (Supply& supply : m_supplies)  // if the sum is now too high, some items can be left out
        if (need < 0) supply.use(-std::min(supply.used, -need / supply.value), need);
    return need;
}

std::vector<ItemInfo> ItemSupplies::GetUsed() const {
    std::vector<ItemInfo> used;
    for (const Supply& supply : m_supplies)
        if (supply.used) used.push_back({supply.item, u16(supply.used)});
    return used;
}
