#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The tower defence.
class TowerDefenseMainFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseMainFrame> m_pThis;
};
