#pragma once
#include "localdata/LocalFile.h"
#include "map/INode.h"

class BaseFrame;
class D_Control;

// A hand at a button and a bubble beside it, that lead new players through the newer tower defence: each of its steps
// once for an account, until the next tap.
class TowerGuide {
  public:
    using Step = i32 UserXmlStrData_TDGuide::*;
    static bool IsDone(Step step);
    static void SetDone(Step step);

    void Point(BaseFrame& screen, D_Control* button, int text, Step step);
    void Close();

  private:
    BaseFrame* m_screen = nullptr;  // null: nothing shows
    engine::Ptr<INode> m_hand;
};
