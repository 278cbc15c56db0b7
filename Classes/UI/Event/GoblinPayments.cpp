// What goblins are paid for.
#include "Classes/Logic/Player_Npc.h"
#include "Classes/UI/Event/GoblinEventFrame.h"
#include "Classes/UI/Payment/PayType.h"

// Only the first entry uses the order's two parameters. Types 115 and 116 call the frame, which
// acts on the slot that it stored itself.
static const PayTypes s_payments({
    {PayAlert_BuyResourceBuilding,
     {.text = 125011,
      .parameters = 2,
      .pay = [](auto& order) { Player_Npc::m_pThis->GainResBuilding(order[0], u8(order[1])); }}},
    {E_PayAlertType(115), {.pay = [](auto&) { GoblinEventFrame::m_pThis->GoblinEventSpeed(); }}},
    {E_PayAlertType(116), {.pay = [](auto&) { GoblinEventFrame::m_pThis->GoblinEventDouble(); }}},
});
