// The pages of the events' shop for the world tree and the two events that take turns with it.
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"
#include "Classes/UI/Event/WorldTreeShopFrame.h"

static ActivityExWorldTreeSubFrame& event() { return *ActivityExWorldTreeSubFrame::m_pThis.get(); }

template <T_ThemeActivityMode Mode>
static EventShop::Page page(PROPS_SHOP_TYPE type) {
    return {.type = type,
            .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetThemeActivity(Mode).shop; },
            .isOver = [] { return !event().IsOpen() || event().GetWorldTreeInfo().variant != Mode; },
            .end = [] { return event().GetEndTime(); },
            .bought =
                [] { return BoughtOf(event().GetWorldTreeInfo().purchases, event().GetWorldTreeInfo().purchaseCount); },
            .buy = [](u8 goods, int count) { RequestWorldTreeBuy(WorldTreeGoods_Shop, goods, u16(count), Mode); }};
}

static const EventShop s_tree(Shop_WorldTree, page<Theme_WorldTree>(PropsShop_WorldTree)),
    s_bosses(Shop_Theme, page<Theme_Bosses>(PropsShop_WorldTree2)),
    s_enemies(Shop_Enemies, page<Theme_Enemies>(PropsShop_WorldTree3));
