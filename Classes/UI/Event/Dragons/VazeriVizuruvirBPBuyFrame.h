#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPBuyFrame.h"

// Sells the paid track of the pass of The hatching.
class VazeriVizuruvirBPBuyFrame : public MiniGameCommonBPBuyFrame {
  public:
    static inline Single<VazeriVizuruvirBPBuyFrame> m_pThis;
    VazeriVizuruvirBPBuyFrame() : MiniGameCommonBPBuyFrame("VazeriVizuruvirBPBuyFrame.xml") {}
    using FormBase::Show;
    void Show() override;

  private:
    Offer _offer() const override;
    void _buy() override;
};
