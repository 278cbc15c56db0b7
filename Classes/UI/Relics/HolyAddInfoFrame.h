#pragma once
#include "Classes/UI/Common/FormBase.h"

// The sum of the bonuses that the player's relics give his heroes.
class HolyAddInfoFrame : public FormBase {
  public:
    static inline Single<HolyAddInfoFrame> m_pThis;
    HolyAddInfoFrame() : FormBase("HolyAddInfo.xml", Frame_Centred | Frame_Still) {}
    using FormBase::Show;
    void Show(bool animated) override;

  private:
    void _initData() override;
    void _refresh();
};
