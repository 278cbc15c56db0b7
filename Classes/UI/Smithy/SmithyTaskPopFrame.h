#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

struct T_SmithyTaskHeroCond;

// The conditions that the heroes for a task of the smithy must meet.
class SmithyTaskPopFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<SmithyTaskPopFrame> m_pThis;
    SmithyTaskPopFrame() : AlertSimpleEmptyFrame("SmithyTaskPop.xml") { _setTrait(Frame_Mutex, true); }
    using AlertSimpleEmptyFrame::Show;
    void Show(int task);
};

void ShowSmithyCondition(D_Canvas& place, const T_SmithyTaskHeroCond& condition);  // fills its picture and number
