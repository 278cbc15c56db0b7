/*
 * Registers the forge's goods with the common event shop. The functions look up the configuration
 * and the event's state when they are called, so nothing is read while this static object is being
 * made.
 */
#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"

static ActivityExForgeSubFrame& forge() { return *ActivityExForgeSubFrame::m_pThis.get(); }

static const EventShop s_shop(
    Shop_Forge,
    {.type = PropsShop_Forge,
     .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetForgeConfig().shop; },
     .isOver = [] { return forge().GetForgeInfo().state == 1 || forge().GetForgeInfo().state == 2; },
     .end = [] { return forge().GetEndTime(); },
     .bought = [] { return BoughtOf(forge().GetForgeInfo().purchases, forge().GetForgeInfo().purchaseCount); },
     .buy = [](u8 goods, int count) { RequestAcForgeBuy(count, ForgeGoods_Shop, goods); }});
