/*
 * Offers the day's rewards in the common AlertSimpleItemFrame instead of opening a window of its
 * own: Show fills that dialog, and take handles the player's answer.
 */
#include "Classes/UI/CampDungeon/CampDungeonDailyFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"

constexpr u16 Multiplier = 2217;

static void take(bool confirmed, int button) {
    constexpr int Ok = 1;
    Player_Camp* camp = Player_Camp::m_pThis;
    if (!confirmed) return;
    // A confirmed button other than Ok is the multiplying one. It claims nothing here, but opens a
    // further alert for the item, if the item can be used.
    if (button != Ok) {
        if (CItemMgr::m_pThis->CanUseItem(Multiplier)) AlertFrame::m_pThis->Show(Alert_CampDailyReward, {Multiplier});
    } else if (constexpr int None = -1; camp->CheckGainDailyRewardValid(None)) {
        camp->GainDailyReward(None);
    }
}

void CampDungeonDailyFrame::Show() {
    constexpr int Content = 125631, Take = 54, Multiply = 125002;
    constexpr enumITEM_TYPE Multipliers{81};
    std::vector<TypeResInfoBig> rewards;
    for (const RewardResInfo& reward : Player_Camp::m_pThis->GetDailyRewards())
        rewards.push_back(Player_Camp::ToReward(reward));
    AlertSimpleItemFrame* dialog = AlertSimpleItemFrame::m_pThis;
    dialog->Show(Phrase::Rewards, Content, take);
    dialog->SetItems(rewards);
    dialog->SetButtonOKTextId(Take);
    std::vector<ItemInfo> held;
    CItemMgr::m_pThis->GetItemByItemType(Multipliers, held);
    // The button is set in both cases because the dialog is shared with other screens. If several
    // such items are held, the first lends its icon.
    dialog->SetButtonIconVisible(!held.empty());
    if (held.empty()) return;
    const T_ItemCustomData item{.id = held[0].id, .count = 1};
    dialog->SetButtonIconText(Multiply, &item);
}
