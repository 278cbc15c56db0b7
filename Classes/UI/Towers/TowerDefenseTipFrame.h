#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Explains a part of the Towers of the pass, with a title and a text.
class TowerDefenseTipFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseTipFrame> m_pThis;
    TowerDefenseTipFrame() : FormBase2("TowerDefenseTipFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int title, int text);  // changes nothing if the window is open already

  private:
    void _initData() override;
    int m_title = 182001, m_text = 182002;  // the texts about the mode as a whole
};
