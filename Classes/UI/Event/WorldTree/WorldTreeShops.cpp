// The pages of the events' shop for the world tree and the two events that take turns with it.
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/WorldTree/ActivityExWorldTreeSubFrame.h"

static ActivityExWorldTreeSubFrame& event() { return *ActivityExWorldTreeSubFrame::m_pThis.get(); }

// The mode is a template argument so that the functions of the page can use it without capturing
// anything.
template <T_ThemeActivityMode Mode>
static EventShop::Page page(PROPS_SHOP_TYPE type, int backdrop) {
    // Pages are built while statics are initialised, before the event is known, so whatever
    // depends on it is a function that looks it up when called. A page is over if the event is
    // closed or now runs in another mode.
    return {.type = type,
            .goods = []() -> const std::vector<T_WorldTreeShopData>& { return StaticDB::GetThemeActivity(Mode).shop; },
            .isOver = [] { return !event().IsOpen() || event().GetWorldTreeInfo().variant != Mode; },
            .end = [] { return event().GetEndTime(); },
            .bought =
                [] { return BoughtOf(event().GetWorldTreeInfo().purchases, event().GetWorldTreeInfo().purchaseCount); },
            .buy = [](u8 goods, int count) { RequestWorldTreeBuy(WorldTreeGoods_Shop, goods, u16(count), Mode); },
            .backdrop = backdrop};
}

static EventShop::Page treePage() {
    constexpr int Leaves = 404;
    // Starts from the common page and changes only what differs, here the effect.
    EventShop::Page tree = page<Theme_WorldTree>(PropsShop_WorldTree, 2);
    tree.effect = Leaves;
    return tree;
}

static EventShop::Page bossesPage() {
    EventShop::Page bosses = page<Theme_Bosses>(PropsShop_WorldTree2, 1);
    bosses.card = "ui/res/ThemeActivity/Clown_01.png";
    bosses.left = {65, 54, 73};
    bosses.soldOut = {255, 38, 38};
    return bosses;
}

// The event has one variant at a time, so at most one of these three pages isn't over.
static const EventShop s_tree(Shop_WorldTree, treePage()), s_bosses(Shop_Theme, bossesPage()),
    s_enemies(Shop_Enemies, page<Theme_Enemies>(PropsShop_WorldTree3, 3));
