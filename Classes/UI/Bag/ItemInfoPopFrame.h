#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Bag/ItemPopFrame.h"

struct T_ItemInfo;

// The forms in which ItemInfoPopFrame explains an item. A list of rewards takes its caption from the form.
enum E_ItemInfoPopFrame : int {
    ItemInfoPop_Rewards = 0,
    ItemInfoPop_Item = 1,
    ItemInfoPop_Gift = 2,      // with the gift's contents; without them if they can't be looked at
    ItemInfoPop_Shop = 3,      // {shop, place on the shelf}: with the price
    ItemInfoPop_LuckMall = 9,  // {currency, price, whether it is bought, mall, goods}: with the price
    ItemInfoPop_Contents = 10,
    ItemInfoPop_SignIn = 11,
};

struct ItemInfoPopFrame_ItemInfo {
    i32 kind, count;  // kind: numbered as in gifts
    u16 id;
    T_GiftItem ToGift() const { return {id, u16(count), 0, kind}; }
};

// Explains an item, with the contents of a gift; or lists rewards.
class ItemInfoPopFrame : public ItemPopFrame {
  public:
    static inline Single<ItemInfoPopFrame> m_pThis;
    ItemInfoPopFrame() : ItemPopFrame("ItemInfoPopNew.xml") {}

    using BaseFrame::Show;
    void Show(u16 itemId, int count = -1) { Show(ItemInfoPop_Item, itemId, count, {}); }
    void Show(E_ItemInfoPopFrame mode, u16 itemId, int count, const std::vector<int>& values);
    void Show(const std::vector<ItemInfoPopFrame_ItemInfo>& items, E_ItemInfoPopFrame mode, int caption);
    void Show(const std::vector<TypeResInfoBig>& rewards, E_ItemInfoPopFrame mode, int caption);
    void Show(const std::vector<TypeResInfoBig>& rewards, E_ItemInfoPopFrame mode, const std::vector<int>& signIn);

  private:
    struct Price {
        u16 resource;
        i64 amount, held;
    };
    void _initUI() override;
    void _setText() override;
    std::optional<Price> _shopPrice() const;
    std::optional<Price> _mallPrice() const;
    void _showPrice(const std::optional<Price>& price);
    void _showDetails(const T_ItemInfo& row);
    void _fitStory(bool isForSale);
    void _placeHint(const char* button);  // null: none below the window
    void _showGift(u16 gift);
    void _placeList(bool isLow);
    void _beginList(int caption, bool canSignIn);
    void _buy();
    void _buyInShop();
    void _buyInMall();

    u16 m_itemId = 0;
    int m_count = 0;
    std::vector<int> m_values;
};
