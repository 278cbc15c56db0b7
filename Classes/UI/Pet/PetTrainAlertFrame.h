/*
 * Declares an alert that gets its egg through its own Show with kind and count; the base class's
 * Show is private here, so callers can't open it without them.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The eggs that came from merging others.
class PetTrainAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<PetTrainAlertFrame> m_pThis;
    PetTrainAlertFrame() : AlertSimpleEmptyFrame("PetTrainAlertFrame.xml") {}
    virtual void Show(int kind, int count);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _initData() override;

    int m_eggKind = 0, m_eggCount = 0;
};
