#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What the tower defence earns by itself.
class TowerDefenseAFKFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseAFKFrame> m_pThis;
};
