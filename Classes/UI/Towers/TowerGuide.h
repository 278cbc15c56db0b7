#pragma once
#include "localdata/LocalFile.h"
#include "map/INode.h"

class BaseFrame;
class D_Control;

// Leads new players through the Towers of the pass: a hand at a button and a bubble beside it, until the next tap. Each
// step appears once for an account.
class TowerGuide {
  public:
    using Step = i32 UserXmlStrData_TDGuide::*;
    static bool IsDone(Step step);
    static void SetDone(Step step);

    void Point(BaseFrame& screen, D_Control* button, int text, Step step);
    void Close();

  private:
    BaseFrame* m_screen = nullptr;  // null: no step is shown
    engine::Ptr<INode> m_hand;
};
