#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Explains a part of the newer tower defence, in a title and a text.
class TowerDefenseTipFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseTipFrame> m_pThis;
    TowerDefenseTipFrame() : FormBase2("TowerDefenseTipFrame.xml", Frame_Centred | Frame_ShadeCloses) {}
    using FormBase2::Show;
    void Show(int title, int text);  // of those already on screen nothing changes

  private:
    void _initData() override;
    int m_title = 182001, m_text = 182002;  // of the mode as a whole
};
