#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonBPGetFrame.h"

// What levels of the dragons' pass have just given.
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
