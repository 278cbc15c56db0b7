#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What a piece of equipment is and does.
class EquipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<EquipInfoPopFrame> m_pThis;
    void Show(int) { UnbuiltScreen("EquipInfoPopFrame::Show"); }
};
