#pragma once
#include "Classes/UI/Main/PlayerInfoFrame.h"

// The screen over a visited city. The player can copy the city's layout into one of his own.
class VisitFrame : public PlayerInfoFrame {
  public:
    static inline Single<VisitFrame> m_pThis;
    VisitFrame() : PlayerInfoFrame("Visit.xml") {}
    void SetRecoveryShow();                     // lets the player choose the layout to replace
    int GetLayout() const { return m_layout; }  // the one to replace
    void RefreshTipBtn() {}                     // buildings of a visited city have no buttons

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showLayouts();
    void _leave();
    void _copy();
    void _startEditor();
    int m_layout = 0;
};
