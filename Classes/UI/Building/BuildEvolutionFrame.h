#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Turns a building into another one.
class BuildEvolutionFrame : public BaseFrame {
  public:
    static inline Single<BuildEvolutionFrame> m_pThis;
};
