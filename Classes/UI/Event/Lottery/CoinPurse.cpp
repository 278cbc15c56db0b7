/*
 * Checks that a purse can be used before the item form is set as the screen's pop-up, so a refusal
 * leaves the screen unchanged.
 */
#include "Classes/UI/Event/Lottery/CoinPurse.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemUsePopFrame.h"

void OpenCoinPurse(BaseFrame* screen) {
    constexpr u16 Purse = 2028;
    constexpr int None = 1919;
    if (Refuse(!CItemMgr::m_pThis->CanUseItem(Purse), None)) return;
    screen->SetPopFrame(ItemUsePopFrame::m_pThis);
    ItemUsePopFrame::m_pThis->UseItem(UseType_Plain, Purse, 1);
}
