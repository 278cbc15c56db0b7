#pragma once
#include "Classes/UI/Main/PlayerInfoFrame.h"

// What stands over a visited city. Its arrangement can be taken over into one of the user's layouts.
class VisitFrame : public PlayerInfoFrame {
  public:
    static inline Single<VisitFrame> m_pThis;
    VisitFrame() : PlayerInfoFrame("Visit.xml") {}
    void SetRecoveryShow();  // the user chooses the layout
    bool KeyBackClick() override { return _leave(), true; }
    void RefreshTipBtn() {}  // a building was picked up: there is nothing to be done to it

  private:
    void _initUI() override;
    void _initData() override;
    void _showLayouts();
    void _leave();
    void _copy();
    void _startEditor();
    int m_layout = 0;
};
