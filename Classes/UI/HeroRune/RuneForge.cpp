/*
 * Works out what forging a rune takes and whether the player has it. The constructor fills the
 * plan in one of two ways: a single step, repeated up to the wanted count, or a descent through
 * the levels below the target for one rune. HasThings then compares the gathered runes and
 * materials with the bag, while the essence is left for the caller to check.
 */
#include "Classes/UI/HeroRune/RuneForge.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/RuneStep.h"
#include "Classes/Logic/Player/Player_Wealth.h"

static int heldOf(u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item); }

static bool isHeld(const std::map<u16, int>& things) {
    return std::ranges::all_of(things, [](const auto& thing) { return heldOf(thing.first) >= thing.second; });
}

ForgePlan::ForgePlan(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted) {
    // From level 3, target 4 is a single step and target 5 a way; a way takes nothing from the
    // source argument.
    target.level > source.level + 1 ? _planWay(target) : _planStep(source, target, wanted);
}

bool ForgePlan::HasThings() const { return isHeld(materials) && isHeld(runes); }

void ForgePlan::_addSteps(const T_EquipmentLvlInfo& from, int steps) {
    essence += i64(from.Essence) * steps;
    for (const ItemInfo& item : from.items)
        if (item.id && item.count) materials[item.id] += item.count * steps;
}

void ForgePlan::_planStep(const T_EquipmentLvlInfo& source, const T_EquipmentLvlInfo& target, int wanted) {
    i64 limit = INT32_MAX;
    // a step that takes no essence makes a single rune at a time
    const auto restrict = [&](i64 held, i64 each) { limit = std::min(limit, each > 0 ? held / each : 0); };
    // 17 runes held at 5 for each step limit the count to 3.
    restrict(heldOf(source.id), source.RuneNum);
    for (const ItemInfo& item : source.items)
        if (item.id && item.count) restrict(heldOf(item.id), item.count);
    restrict(my<Player_Wealth>()->GetRedEssence(), source.Essence);
    if (const T_ItemInfo* item = StaticDB::GetItemDBInfo(target.id)) restrict(item->StackNum - heldOf(target.id), 1);
    // Never below 1, so there is a price to show even if the player cannot pay it.
    most = int(std::max<i64>(limit, 1));
    count = std::clamp(wanted, 1, most);
    runes[source.id] = source.RuneNum * count;
    _addSteps(source, count);
    isPossible = true;
}

void ForgePlan::_planWay(const T_EquipmentLvlInfo& target) {
    // One target rune is missing at first; what a level cannot supply is then asked of the level
    // below it.
    int missing = 1;
    for (int level = target.level - 1; level >= RuneStep::Lowest && missing; --level) {
        const T_EquipmentLvlInfo& rune = target.owner->levels[level - 1];
        const RuneStep step(missing, rune.RuneNum, heldOf(rune.id));
        if (step.used) runes[rune.id] = step.used;
        _addSteps(rune, step.times);
        missing = step.missing;
    }
    isPossible = !missing;
}

bool CanForge(const T_EquipmentLvlInfo& rune) {
    std::map<u16, int> needs{{rune.id, rune.RuneNum}};
    // Counts are summed by id, so a thing listed twice is checked against its total.
    for (const ItemInfo& item : rune.items)
        if (item.id) needs[item.id] += item.count;
    return isHeld(needs);
}
