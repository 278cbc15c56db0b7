/*
 * A small window on the empty alert frame, whose bonus figures can be refreshed from outside while
 * it is shown.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The bonuses for new players.
class NewPlayerAdditionFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<NewPlayerAdditionFrame> m_pThis;
    NewPlayerAdditionFrame() : AlertSimpleEmptyFrame("NewPlayerAdditionFrame.xml") {}
    void RefreshTip();

  private:
    void _initData() override;
};
