#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/UI/Common/FormBase2.h"

struct T_WorldTreeShopData;
class D_Canvas;

enum T_EventShop { Shop_WorldTree = 1, Shop_Theme, Shop_Enemies, Shop_Forge, Shop_BoardGame, Shop_DreamLand };

// A page of the events' shop, which an event adds beside its feature:
//   static const EventShop s_shop(Shop_DreamLand, {.type = PropsShop_DreamLand, ...});
struct EventShop {
    struct Page {
        PROPS_SHOP_TYPE type;  // tells the page's currency
        const std::vector<T_WorldTreeShopData>& (*goods)();
        bool (*isOver)();
        i64 (*end)();                  // end of the event
        std::map<u8, u8> (*bought)();  // how many of each goods the player has bought
        void (*buy)(u8 goods, int count);

        int backdrop = 3;  // the number of its ground, its figure and its closing button in the layout
        int effect = 0;    // plays behind the goods
        const char* card = "ui/res/WorldTree/ItemBg_01.png";
        engine::Color left{70, 97, 38}, soldOut{86, 86, 86};  // how many are left, on the card
    };
    EventShop(T_EventShop page, const Page& what);
};

// Reads how many of each goods were bought from an event's record, which holds `count` pairs of id and number.
template <class Pairs>
std::map<u8, u8> BoughtOf(const Pairs& pairs, size_t count) {
    std::map<u8, u8> all;
    for (size_t i = 0; i < std::min(count, std::size(pairs)); ++i) all[pairs[i].id] = pairs[i].bought;
    return all;
}

// The events' shop: goods for the currencies that events pay.
class EventShopFrame : public FormBase2 {
  public:
    static inline Single<EventShopFrame> m_pThis;
    EventShopFrame() : FormBase2("WorldTreeShop.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(T_EventShop page);
    void Refresh() { _updateUI(true); }
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _showBackdrop();
    void _updateUI(bool keepScroll);
    void _fillRows(int from, int to);
    void _fillGoods(D_Canvas& cell, const T_WorldTreeShopData& goods);
    void _buy(const T_WorldTreeShopData& goods);
    int _leftOf(const T_WorldTreeShopData& goods) const;  // 0: sold out, or sold without a limit
    bool _refuseLack(i64 price) const;
    void _update(float);

    const EventShop::Page* m_shop = nullptr;
    std::map<u8, u8> m_bought;
};
