/*
 * Passes the method's name on to Unbuilt or UnbuiltScreen; the arguments of Show have no influence
 * on what happens.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The equipment.
class EquipStorageFrame : public BaseFrame {
  public:
    static inline Single<EquipStorageFrame> m_pThis;
    bool IsSmithyTaskDone() { return Unbuilt("EquipStorageFrame::IsSmithyTaskDone"); }
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("EquipStorageFrame::Show"); }
};
