// The forge's work, after the player has paid for what was missing.
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The pages pack an order as kind, count, id and target piece, while EquipmentMaterial takes the
// id first, hence the indices 2, 0, 1.
static EquipmentMaterial materialOf(const T_PayOrder& order) { return {order[2], u16(order[0]), u16(order[1])}; }

// parameters must equal the number of values that the order holds, since pay reads them by index.
static const PayTypes s_payments({
    {PayAlert_RaiseEquipStar,
     {.parameters = 4,
      .pay = [](auto& order) { RequestEquipmentStarUp(materialOf(order), order[3], true); },
      .showsCaller = true}},
    {PayAlert_MakeEquip,
     {.parameters = 4,
      .pay = [](auto& order) { RequestEquipmentSynthesis(materialOf(order), order[3], true); },
      .showsCaller = true}},
    {PayAlert_RefineEquip,
     {.parameters = 2,
      .pay = [](auto& order) { RequestEquipmentRefine(order[0], order[1], true); },
      .showsCaller = true}},
    {PayAlert_CastEquip,
     {.parameters = 1, .pay = [](auto& order) { RequestEquipmentCast(order[0], true); }, .showsCaller = true}},
});
