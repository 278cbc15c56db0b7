#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A battle of the tower defence.
class TDBattleFrame : public BaseFrame {
  public:
    static inline Single<TDBattleFrame> m_pThis;
};
