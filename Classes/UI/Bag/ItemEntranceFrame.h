#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

enum ItemEntranceTab : int { ItemEntrance_Shop = 34486 };

// The bag, its shop and what else has to do with items.
class ItemEntranceFrame : public BaseFrame {
  public:
    static inline Single<ItemEntranceFrame> m_pThis;
    void Show(ItemEntranceTab, bool) { UnbuiltScreen("ItemEntranceFrame::Show"); }
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("ItemEntranceFrame::Show"); }
};
