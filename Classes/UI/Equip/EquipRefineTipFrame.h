#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// What a hero gains whose six pieces are all refined so far.
class EquipRefineTipFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<EquipRefineTipFrame> m_pThis;
    EquipRefineTipFrame() : AlertSimpleEmptyFrame("EquipRefineTipFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(u8 level);  // that he has reached
};
