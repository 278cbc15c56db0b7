#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Shows how much of a resource there is.
class PlayerResInfoPopFrame : public BaseFrame {
  public:
    static inline Single<PlayerResInfoPopFrame> m_pThis;
    void initResTemp() { Unbuilt("PlayerResInfoPopFrame::initResTemp"); }
    void SetResTempByType(int, i64) { Unbuilt("PlayerResInfoPopFrame::SetResTempByType"); }
};
