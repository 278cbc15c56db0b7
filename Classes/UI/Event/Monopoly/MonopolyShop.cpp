// The goods for dumplings in the events' shop.
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/UI/Event/EventShopFrame.h"

static const MSG_RESP_AC_MONOPOLY_INFO& info() { return Player_Monopoly::m_pThis->GetMonopolyInfo(); }

// The functions ask Player_Monopoly and the configuration when they are called, so this static
// object keeps no copy of the event's data. Only Monopoly_Open and Monopoly_LastDay count as
// running. The purchase passes the count before the goods.
static const EventShop s_shop(
    Shop_BoardGame,
    {.type = PropsShop_BoardGame,
     .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetMonopolyConfig().shop; },
     .isOver = [] { return info().state != Monopoly_Open && info().state != Monopoly_LastDay; },
     .end = [] { return Player_Monopoly::m_pThis->GetEndTime(); },
     .bought = [] { return BoughtOf(info().goods, info().goodsCount); },
     .buy = [](u8 goods, int count) { RequestAcMonopolyExchange(u16(count), goods); },
     .backdrop = 4});
