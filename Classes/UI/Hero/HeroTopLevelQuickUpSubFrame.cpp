/*
 * Works out what a hero needs to reach the next higher Lv among the top levels and sends the
 * request for it. _calcNeeds fills m_plan and m_goal; _send passes on that goal with the payment
 * and items found in m_plan.
 */
#include "Classes/UI/Hero/HeroTopLevelQuickUpSubFrame.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/HeroHandler.h"

bool HeroTopLevelQuickUpSubFrame::_calcNeeds() {
    const TopLevelInfo* now = StaticDB::GetTopLevelInfoByLvl(m_hero->topLevel);
    if (!now || !StaticDB::GetTopLevelInfoByLvl(m_hero->topLevel + 1)) return false;
    // Starts below zero by the exp already gained: 120 gained and rows of 500 and 600 leave 980.
    i64 exp = -i64(m_hero->topExp);
    std::map<i32, i64> resources, items;  // by their codes and ids
    const TopLevelInfo* last = now;
    for (const TopLevelInfo& level : StaticDB::GetTopLevelInfos()) {
        if (level.ID <= now->ID) continue;
        exp += level.NeedExp;
        for (const T_ResourcesItem& cost : level.Cost)
            (cost.kind == OldGoodsKind_Item ? items[cost.id] : resources[cost.kind]) += cost.amount;
        last = &level;
        // The first row with a higher Lv is still paid for, then the loop ends; without one it
        // runs to the last row. This needs the rows in rising order of ID.
        if (level.Lv > now->Lv) break;
    }
    m_goal = last->ID;
    m_plan.needs = {{HeroQuickPlan::HeroExp, exp}};
    for (const auto& [code, amount] : resources) m_plan.needs.push_back({GetChangeResType(code), amount});
    for (const auto& [id, count] : items) m_plan.itemNeeds.push_back({u16(id), u16(count)});
    _showGoal("#Lv1", m_hero->GetAwakeStarIcon(), int(now->Lv), 0);
    _showGoal("#Lv2", m_hero->GetAwakeStarIcon(), int(last->Lv), 0);
    return true;
}

void HeroTopLevelQuickUpSubFrame::_send() {
    MSG_REQUEST_HEROTOPLV_AUTOUPGRADE request{};
    request.hero = u32(m_hero->id);
    // The places in `paid` follow m_payable from the constructor: essence first, honour second.
    request.essence = u32(m_plan.paid[0]);
    request.honour = u32(m_plan.paid[1]);
    request.items(m_plan.items);
    request.lastRow = u16(m_goal);
    RequestHeroTopLvAutoUpgrade(&request);
}
