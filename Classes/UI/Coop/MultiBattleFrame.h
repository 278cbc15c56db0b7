#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Battles with others against monsters.
class MultiBattleFrame : public BaseFrame {
  public:
    static inline Single<MultiBattleFrame> m_pThis;
    using BaseFrame::Show;
    void RemoveMultiBattleHero(int) { Unbuilt("MultiBattleFrame::RemoveMultiBattleHero"); }
    void Show(bool) { UnbuiltScreen("MultiBattleFrame::Show"); }
    void SetFrameTab(int) { Unbuilt("MultiBattleFrame::SetFrameTab"); }
    void UpdateData() { Unbuilt("MultiBattleFrame::UpdateData"); }
    void BackFrame() { Unbuilt("MultiBattleFrame::BackFrame"); }
};
