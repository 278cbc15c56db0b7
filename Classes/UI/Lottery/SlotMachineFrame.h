/*
 * Gives the slot machine one shared screen, whose two methods pass their own names to Unbuilt and
 * UnbuiltScreen.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The slot machine.
class SlotMachineFrame : public BaseFrame {
  public:
    static inline Single<SlotMachineFrame> m_pThis;
    void Update(float) { Unbuilt("SlotMachineFrame::Update"); }
    void DoShowBuyCoinsFrame() { UnbuiltScreen("SlotMachineFrame::DoShowBuyCoinsFrame"); }
};
