#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Packs that are sold.
class GiftBagFrame : public BaseFrame {
  public:
    static inline Single<GiftBagFrame> m_pThis;
    void cantSubAndRefreshSubState() { Unbuilt("GiftBagFrame::cantSubAndRefreshSubState"); }
    void PrimeMemberShipState(bool, bool) { Unbuilt("GiftBagFrame::PrimeMemberShipState"); }
    void RefreshAdsState(bool) { Unbuilt("GiftBagFrame::RefreshAdsState"); }
    void RefreshCashShop() { Unbuilt("GiftBagFrame::RefreshCashShop"); }
    void Update(float) { Unbuilt("GiftBagFrame::Update"); }
    void InitFirstData() { Unbuilt("GiftBagFrame::InitFirstData"); }
    void RefreshDiamondShop() { Unbuilt("GiftBagFrame::RefreshDiamondShop"); }
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("GiftBagFrame::Show"); }  // its shelf
    bool IsMember() { return Unbuilt("GiftBagFrame::IsMember"); }
};
