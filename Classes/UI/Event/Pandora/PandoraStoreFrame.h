/*
 * Refresh and ResetReputaionShop only pass their names to Unbuilt, Show passes its own to
 * UnbuiltScreen, and its number is ignored.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What the dice buy.
class PandoraStoreFrame : public BaseFrame {
  public:
    static inline Single<PandoraStoreFrame> m_pThis;
    void Refresh() { Unbuilt("PandoraStoreFrame::Refresh"); }
    void ResetReputaionShop() { Unbuilt("PandoraStoreFrame::ResetReputaionShop"); }
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("PandoraStoreFrame::Show"); }
};
