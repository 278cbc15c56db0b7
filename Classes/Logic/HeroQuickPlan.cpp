/*
 * Works out which items from the bag, and which amounts of the two payable resources, meet a
 * plan's needs. Cover drops the former result, sends each resource need through _cover and then
 * caps the item needs at what is held. Both add to the same items list, and isEnough gathers the
 * failed checks, so a plan that isn't enough still lists what there is.
 */
#include "Classes/Logic/HeroQuickPlan.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player_Res.h"

void HeroQuickPlan::Cover(const std::array<u16, 2>& payable) {
    items.clear();
    surplus.clear();
    paid = {};
    isEnough = true;
    for (const ResItemEx& need : needs) {
        isEnough &= GetResNumByResType(u16(need.type), true) >= need.amount;
        if (need.type != DungeonStars) _cover(need, payable);
    }
    for (const ItemInfo& need : itemNeeds) {
        const int held = CItemMgr::m_pThis->GetItemNumByID(need.id);
        isEnough &= held >= need.count;
        if (held) items.push_back({need.id, u16(std::min<int>(need.count, held))});
    }
    isEnough &= items.size() <= MostItems;
}

namespace {

struct Supply {
    u16 item;
    i64 value, left, used = 0;
    // A negative count gives items back and raises the need again.
    void use(i64 count, i64& need) {
        used += count;
        left -= count;
        need -= count * value;
    }
};

}  // namespace

void HeroQuickPlan::_cover(const ResItemEx& need, const std::array<u16, 2>& payable) {
    std::vector<ItemInfo> held;
    CItemMgr::m_pThis->GetItemByItemType(Player_Res::GetItemTypeFromResType(u16(need.type)), held);
    std::vector<Supply> supplies;  // the largest first
    for (const ItemInfo& item : held)
        if (const i64 value = StaticDB::GetItemDBInfo(item.id)->Data; value > 0)
            supplies.push_back({item.id, value, item.count});
    std::ranges::stable_sort(supplies, std::greater(), &Supply::value);

    i64 left = std::max<i64>(need.amount, 0);
    // A need of 1000 with five items of 300 and one of 50 takes 3 and 1, which leaves 50. If the
    // player's own stock can't pay that, a fourth 300 brings the rest to -250. The 50 is then
    // given back, so four of 300 remain, with a surplus of 200.
    for (Supply& supply : supplies) supply.use(std::min(supply.left, left / supply.value), left);

    const auto own = std::ranges::find(payable, need.type);
    if (left && own != payable.end() && GetResNumByResType(u16(need.type), false) >= left) {
        paid[own - payable.begin()] = left;
        left = 0;
    }
    for (auto supply = supplies.rbegin(); supply != supplies.rend() && left > 0; ++supply)
        supply->use(std::min(supply->left, (left + supply->value - 1) / supply->value), left);
    for (Supply& supply : supplies)  // too much by now: some can be spared
        if (left < 0) supply.use(-std::min(supply.used, -left / supply.value), left);
    if (left < 0) surplus.push_back({need.type, -left});
    for (const Supply& supply : supplies)
        if (supply.used) items.push_back({supply.item, u16(supply.used)});
}
