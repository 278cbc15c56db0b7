#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

class BaseSubFrame;

// The codex of the Towers of the pass: a page for the heroes, and one for their skills.
class TowerDefenseManualMainFrame : public BaseFrame2 {
  public:
    static inline Single<TowerDefenseManualMainFrame> m_pThis;
    TowerDefenseManualMainFrame() : BaseFrame2("TowerDefenseManualMainFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _showPage(D_Control* tab);
    BaseSubFrame* m_page = nullptr;
};
