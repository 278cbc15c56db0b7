#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Log.h"

// Uses several of an item at once.
class ItemBatchUsePopFrame : public FormBase2 {
  public:
    static inline Single<ItemBatchUsePopFrame> m_pThis;
    using FormBase2::Show;
    void Show(int, int) { Unbuilt("ItemBatchUsePopFrame::Show"); }
};
