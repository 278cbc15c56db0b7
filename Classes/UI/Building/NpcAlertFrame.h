#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Goblin;

// What a goblin has earned.
class NpcAlertFrame : public BaseFrame {
  public:
    static inline Single<NpcAlertFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, Goblin*) { Unbuilt("NpcAlertFrame::Show"); }
};
