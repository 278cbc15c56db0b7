#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/UI/Event/WorldTreeShopFrame.h"

static const MSG_RESP_AC_DREAMLAND_INFO& info() { return Player_MiniGame::m_pThis->GetDreamLandInfo(); }

static std::map<u8, u8> bought() {
    std::map<u8, u8> all;
    for (size_t i = 0; i < std::min<size_t>(info().purchaseCount, std::size(info().purchases)); ++i)
        all[info().purchases[i].id] = info().purchases[i].bought;
    return all;
}

static const EventShop s_shop(
    Shop_DreamLand,
    {.type = PropsShop_DreamLand,
     .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetDreamLandConfig().shop; },
     .isOver = [] { return info().state == 1 || info().state == 2; },
     .end = [] { return i64(Player_MiniGame::m_pThis->GetActivityEndTime(Activity_DreamLand)); },
     .bought = bought,
     .buy = [](u8 goods, int count) { RequestDreamLandGameOperate(Dream_Exchange, 0, 0, goods, u16(count)); }});
