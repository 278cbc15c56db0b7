// The payments for goblins.
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/UI/Event/Goblin/GoblinEventFrame.h"
#include "Classes/UI/Payment/PayType.h"

// The speed-up and the doubling have no parameters, because the frame stored the goblin's slot and
// the multiple before it asked for payment. Only GainResBuilding takes its values from the order.
static const PayTypes s_payments({
    {PayAlert_DoubleGoblinHut,
     {.text = 125011,
      .parameters = 2,
      .pay = [](auto& order) { Player_Npc::m_pThis->GainResBuilding(order[0], u8(order[1])); }}},
    {PayAlert_SpeedUpGoblin,
     {.pay = [](auto&) { GoblinEventFrame::m_pThis->GoblinEventSpeed(); }, .showsCaller = true}},
    {PayAlert_DoubleGoblin,
     {.pay = [](auto&) { GoblinEventFrame::m_pThis->GoblinEventDouble(); }, .showsCaller = true}},
});
