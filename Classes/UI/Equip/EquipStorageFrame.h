#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The equipment.
class EquipStorageFrame : public BaseFrame {
  public:
    static inline Single<EquipStorageFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { Unbuilt("EquipStorageFrame::Show"); }
};
