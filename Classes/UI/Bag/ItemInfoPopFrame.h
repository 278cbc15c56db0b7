#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What an item is and does.
class ItemInfoPopFrame : public BaseFrame {
  public:
    static inline Single<ItemInfoPopFrame> m_pThis;
    using BaseFrame::Show;
    void Show(u16 itemId, int value = -1);
};
