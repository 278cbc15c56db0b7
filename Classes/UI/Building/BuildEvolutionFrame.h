#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Building;

// Turns a building into another one.
class BuildEvolutionFrame : public BaseFrame {
  public:
    static inline Single<BuildEvolutionFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*) { Unbuilt("BuildEvolutionFrame::Show"); }
};
