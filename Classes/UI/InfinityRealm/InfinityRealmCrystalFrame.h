#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The crystals that the player has found in the infinity realm, and their bonuses for his heroes there.
class InfinityRealmCrystalFrame : public FormBase2 {
  public:
    static inline Single<InfinityRealmCrystalFrame> m_pThis;
    InfinityRealmCrystalFrame() : FormBase2("InfinityRealmCrystalFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
};
