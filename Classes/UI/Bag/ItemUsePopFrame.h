#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// How many of an item to use.
class ItemUsePopFrame : public BaseFrame {
  public:
    static inline Single<ItemUsePopFrame> m_pThis;
    void UseItem(int, u16, u16) { Unbuilt("ItemUsePopFrame::UseItem"); }
    int GetChosenCount() { return Unbuilt("ItemUsePopFrame::GetChosenCount"); }
};
