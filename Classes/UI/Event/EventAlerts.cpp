/*
 * Registers the texts of the events' alerts and what their OK button does. The numbers in `a` come
 * from whoever shows the alert, so their order must match here. Entries without `ok` only inform.
 */
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Event/FestivalFrame.h"
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"

static const AlertTypes s_alerts({
    {Alert_SlotMachineCoins, {.text = 121008, .ok = [] { SlotMachineFrame::m_pThis->DoShowBuyCoinsFrame(); }}},
    {Alert_FestivalExchange,
     {.text = 2209,
      .ok = [](auto& a) { FestivalFrame::m_pThis->DoRequestFestivalExchange(u16(a[0]), a[1], a[2]); },
      .end = End_ShowCaller}},
    {Alert_WishTreeReward, {.text = 1971}},
    {Alert_RefreshWishTree, {.text = 1972, .ok = [](auto& a) { RequestWishTreeRefresh(a[0]); }}},
    {Alert_Prayer, {.text = 194587}},
});
