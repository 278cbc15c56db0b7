#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// An achievement of The hatching: its condition and its rewards.
class VazeriVizuruvirRewardFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<VazeriVizuruvirRewardFrame> m_pThis;
    VazeriVizuruvirRewardFrame() : AlertSimpleEmptyFrame("VazeriVizuruvirRewardFrame.xml") {}
    using AlertSimpleEmptyFrame::Show;
    void Show(int achievement);
};
