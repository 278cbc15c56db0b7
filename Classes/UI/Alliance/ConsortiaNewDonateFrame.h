#pragma once
#include "Classes/UI/Common/FormBase2.h"

class D_NumPickerCanvas;

// Donations of members: hero shards for the treasury, and erasers for the alliance's new name.
class ConsortiaNewDonateFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewDonateFrame> m_pThis;
    ConsortiaNewDonateFrame() : FormBase2("ConsortiaNewDonateFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int tab, bool animated);       // tab 1: shards
    void Refresh(bool keepsNumber = false);  // keepsNumber: keeps the amount that the player has chosen

  private:
    void _initUI() override;
    void _initData() override;
    void _chooseTab(D_Control* tab);
    void _refreshAddNum();
    void _donate();

    D_NumPickerCanvas* m_picker = nullptr;
    bool m_givesErasers = false;
};
