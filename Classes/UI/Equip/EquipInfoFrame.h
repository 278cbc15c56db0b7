#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The details of a piece of equipment.
class EquipInfoFrame : public BaseFrame {
  public:
    static inline Single<EquipInfoFrame> m_pThis;
    void Show(int, bool, bool) { Unbuilt("EquipInfoFrame::Show"); }
};
