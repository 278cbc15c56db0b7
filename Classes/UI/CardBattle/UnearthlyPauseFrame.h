#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_PauseChoice : u8 { Pause_Continue = 2 };

// The card battle's pause.
class UnearthlyPauseFrame : public BaseFrame {
  public:
    static inline Single<UnearthlyPauseFrame> m_pThis;
    void DoClose(E_PauseChoice) { Unbuilt("UnearthlyPauseFrame::DoClose"); }
};
