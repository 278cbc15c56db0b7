#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// A dish of the lantern feast: what it is made of, and what it becomes.
class MiniGameCarnTipFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<MiniGameCarnTipFrame> m_pThis;
    MiniGameCarnTipFrame() : AlertSimpleEmptyFrame("MiniGameCarnTipFrame.xml") {}
    void Show(int dishId);

  private:
    void _setText() override;
};
