#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPGetFrame.h"

// The rewards that levels of the pass have just given in The hatching.
class VazeriVizuruvirBPGetFrame : public MiniGameCommonBPGetFrame {
  public:
    static inline Single<VazeriVizuruvirBPGetFrame> m_pThis;
    VazeriVizuruvirBPGetFrame();
    using FormBase::Show;
    void Show() override { FormBase::Show(true); }

  private:
    bool _isOwned() const override;
    void _offer() override;
};
