#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_ExitFrameType : int { Exit_Game = 1 };

// Asks before the game ends.
class ExitFrame : public BaseFrame {
  public:
    static inline Single<ExitFrame> m_pThis;
    using BaseFrame::Show;
    void Show(E_ExitFrameType, const std::vector<i64>&, BaseFrame*) { Unbuilt("ExitFrame::Show"); }
};
