/*
 * Shows how many scrolls the player holds and offers three ways to get more; a tap on one closes
 * this frame and the lottery and opens the gift shop at the matching tab.
 */
#include "Classes/UI/Relics/HolyBuyScrollFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"

constexpr int Scrolls = 175114;

void HolyBuyScrollFrame::_initUI() {
    WriteTexts(*this, {{"#Title", Scrolls},
                       {"#WeeksCardCanvs.Text", 175129},
                       {"#MonthCardCanvs.Text", 175130},
                       {"#OfficialCardCanvs.Text", 34685}});
    // Both cards are sold on the same tab of the shop.
    for (const char* cards : {"#WeeksCardCanvs", "#MonthCardCanvs"}) Click(cards, [this] { _leave(GiftTab_Weeks); });
    Click("#OfficialCardCanvs", [this] { _leave(GiftTab_CashShop); });
}

void HolyBuyScrollFrame::_initData() {
    SetTitle(GetTextInfo(Scrolls));
    Text("#Number", "%d", CItemMgr::m_pThis->GetItemNumByID(ItemId_RelicScroll));
}

// The two relic frames are closed before the shop opens.
void HolyBuyScrollFrame::_leave(int shop) {
    Close(false);
    HolyLotteryFrame::m_pThis->Close(false);
    my<Player_GiftTask>()->DoRequestGiftTaskInfo(0);
    GiftBagFrame::m_pThis->Show(shop);
}
