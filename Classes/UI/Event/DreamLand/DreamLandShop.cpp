/*
 * Describes the garden's shop to EventShop as a set of callbacks. They look up tables, state and
 * purchases when called, not while s_shop is being constructed at program start.
 */
#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/UI/Event/EventShopFrame.h"

static const MSG_RESP_AC_DREAMLAND_INFO& info() { return Player_MiniGame::m_pThis->GetDreamLandInfo(); }

static const EventShop s_shop(
    Shop_DreamLand,
    {.type = PropsShop_DreamLand,
     .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetDreamLandConfig().shop; },
     .isOver = [] { return info().state == 1 || info().state == 2; },
     .end = [] { return Player_MiniGame::m_pThis->GetActivityEndTime(Activity_DreamLand); },
     .bought = [] { return BoughtOf(info().purchases, info().purchaseCount); },
     .buy = [](u8 goods, int count) { RequestDreamLandGameOperate(Dream_Exchange, 0, 0, goods, u16(count)); },
     .backdrop = 5});
