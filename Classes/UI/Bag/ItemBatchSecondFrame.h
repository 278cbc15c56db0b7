#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Uses many items at once.
class ItemBatchSecondFrame : public BaseFrame {
  public:
    static inline Single<ItemBatchSecondFrame> m_pThis;
    void ResetForLogin() { Unbuilt("ItemBatchSecondFrame::ResetForLogin"); }
};
