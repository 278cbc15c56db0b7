#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// What an achievement of the dragons' event asks for, and what it brings.
class VazeriVizuruvirRewardFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<VazeriVizuruvirRewardFrame> m_pThis;
    VazeriVizuruvirRewardFrame() : AlertSimpleEmptyFrame("VazeriVizuruvirRewardFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(int achievement);
};
