#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

struct T_SmithyTaskHeroCond;

// Whom one of the smithy's tasks needs.
class SmithyTaskPopFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<SmithyTaskPopFrame> m_pThis;
    SmithyTaskPopFrame() : AlertSimpleEmptyFrame("SmithyTaskPop.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(int task);
};

void ShowSmithyCondition(D_Canvas& place, const T_SmithyTaskHeroCond& condition);  // its "Image" and "Label"
