#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The details of a piece of equipment.
class EquipInfoFrame : public BaseFrame {
  public:
    static inline Single<EquipInfoFrame> m_pThis;
    void Show(int, bool, bool) { UnbuiltScreen("EquipInfoFrame::Show"); }
};
