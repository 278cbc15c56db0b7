#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The items of the tower defence.
class TowerDefenseBagFrame : public BaseFrame {
  public:
    static inline Single<TowerDefenseBagFrame> m_pThis;
    void Refresh() { Unbuilt("TowerDefenseBagFrame::Refresh"); }
};
