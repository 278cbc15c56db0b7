/*
 * Cover resets the results, then hands each resource need except DungeonStars to _cover, which
 * takes whole items first, a payable resource next and further items last. Item needs are met from
 * the bag, as far as held. Both methods write into the same result fields, so needs and itemNeeds
 * must be filled in beforehand.
 */
#include "Classes/Logic/Hero/HeroQuickPlan.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/ItemSupplies.h"
#include "Classes/Logic/Player/Player_Res.h"

void HeroQuickPlan::Cover(const std::array<u16, 2>& payable) {
    items.clear();
    surplus.clear();
    paid = {};
    isEnough = true;
    for (const ResItemEx& need : needs) {
        isEnough &= GetResNumByResType(u16(need.type), true) >= need.amount;
        if (need.type != ResourceType::DungeonStars) _cover(need, payable);  // he needs them, but doesn't pay them
    }
    for (const ItemInfo& need : itemNeeds) {
        const int held = CItemMgr::m_pThis->GetItemNumByID(need.id);
        isEnough &= held >= need.count;
        if (held) items.push_back({need.id, u16(std::min<int>(need.count, held))});
    }
    isEnough &= items.size() <= MostItems;
}

void HeroQuickPlan::_cover(const ResItemEx& need, const std::array<u16, 2>& payable) {
    ItemSupplies supplies(u16(need.type));
    i64 left = supplies.UseWhole(std::max<i64>(need.amount, 0));
    const auto own = std::ranges::find(payable, need.type);
    if (left && own != payable.end() && GetResNumByResType(u16(need.type), false) >= left) {
        paid[own - payable.begin()] = left;
        left = 0;
    }
    left = supplies.UseMore(left);
    // A negative rest is what the last items give too much: -50 becomes a surplus of 50.
    if (left < 0) surplus.push_back({need.type, -left});
    for (const ItemInfo& item : supplies.GetUsed()) items.push_back(item);
}
