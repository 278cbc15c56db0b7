/*
 * Registers three lottery alerts by type; two act on Ok, and the tree's refresh takes its
 * request's argument from the alert.
 */
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"

static const AlertTypes s_alerts({
    {Alert_SlotMachineCoins, {.text = 121008, .ok = [] { SlotMachineFrame::m_pThis->DoShowBuyCoinsFrame(); }}},
    {Alert_WishTreeReward, {.text = 1971}},
    {Alert_RefreshWishTree, {.text = 1972, .ok = [](auto& a) { RequestWishTreeRefresh(a[0]); }}},
});
