/*
 * Passes its own calls on to Unbuilt or UnbuiltScreen with the method's name. The using line keeps
 * the base class's Show overloads visible, which Show(int) would otherwise hide.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Offers of an event.
class NpActivityFrame : public BaseFrame {
  public:
    static inline Single<NpActivityFrame> m_pThis;
    void Update(float) { Unbuilt("NpActivityFrame::Update"); }
    void Clear() { Unbuilt("NpActivityFrame::Clear"); }
    void refreshCashShop() { Unbuilt("NpActivityFrame::refreshCashShop"); }
    void refreshDiamondShop() { Unbuilt("NpActivityFrame::refreshDiamondShop"); }
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("NpActivityFrame::Show"); }
    bool IsRed() { return Unbuilt("NpActivityFrame::IsRed"); }
};
