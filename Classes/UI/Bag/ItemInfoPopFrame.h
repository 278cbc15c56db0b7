#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_ItemInfoPopFrame : int { ItemInfoPop_Item = 1 };

// What an item is and does.
class ItemInfoPopFrame : public BaseFrame {
  public:
    static inline Single<ItemInfoPopFrame> m_pThis;
    using BaseFrame::Show;
    void Show(u16 itemId, int value = -1) { Show(ItemInfoPop_Item, itemId, value, {}); }
    void Show(E_ItemInfoPopFrame mode, u16 itemId, int value, const std::vector<int>& values);
};
