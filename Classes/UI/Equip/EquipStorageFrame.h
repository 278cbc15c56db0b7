#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The equipment.
class EquipStorageFrame : public BaseFrame {
  public:
    static inline Single<EquipStorageFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("EquipStorageFrame::Show"); }
};
