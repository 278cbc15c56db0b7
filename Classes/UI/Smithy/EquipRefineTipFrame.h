#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The bonus of a hero whose six pieces of equipment are all refined to a level.
class EquipRefineTipFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<EquipRefineTipFrame> m_pThis;
    EquipRefineTipFrame() : AlertSimpleEmptyFrame("EquipRefineTipFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(u8 level);  // the level that the hero has reached
};
