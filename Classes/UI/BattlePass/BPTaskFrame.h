#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The tasks of the battle pass.
class BPTaskFrame : public BaseFrame {
  public:
    static inline Single<BPTaskFrame> m_pThis;
    static void DoGo(int place);  // where tasks of one kind are done
};
