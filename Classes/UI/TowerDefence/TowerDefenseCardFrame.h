#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The cards of the tower defence.
class TowerDefenseCardFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseCardFrame> m_pThis;
};
