#include "Classes/UI/Task/ClaimRewards.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/CItemMgr.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Res.h"
#include "Classes/Logic/ToastFor.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"

void ClaimRewards(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen, std::function<void()> claim) {
    constexpr u16 Item = 5, Hero = 12;
    constexpr int NoRoomForHeroes = 91003;
    std::vector<ItemInfo> items;
    std::vector<int> full;
    int heroes = 0;
    for (const TypeResInfoBig& reward : rewards) {
        if (reward.kind == Hero) heroes += reward.amount;
        if (reward.kind != Item) continue;
        items.push_back({reward.id, u16(reward.amount)});
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(reward.id);
        if (info && CItemMgr::m_pThis->GetItemNumByID(reward.id) + reward.amount > info->StackNum) full.push_back(reward.id);
    }
    if (IsPlayerRewardTypeResFull(rewards) || CItemMgr::m_pThis->CheckBagLatticeIsSatisfy(items, screen)) return;
    if (Refuse(heroes && int(GetMainPlayer()->GetEmptyHeroGridNum()) < heroes, NoRoomForHeroes)) return;
    if (full.empty()) return claim();
    StackOverrunTipsFrame::m_pThis->ShowTips(full, screen, std::move(claim));
    screen->Close(false);
}
