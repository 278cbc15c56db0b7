/*
 * Holds one shared frame whose methods pass their own names to Unbuilt; GetCoins also hands back
 * what that call returns.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The shop of luck.
class LuckMallFrame : public BaseFrame {
  public:
    static inline Single<LuckMallFrame> m_pThis;
    void Update(float) { Unbuilt("LuckMallFrame::Update"); }
    int GetCoins() { return Unbuilt("LuckMallFrame::GetCoins"); }
    void BuyGoods(int, int) { Unbuilt("LuckMallFrame::BuyGoods"); }
    void DoRequestAcLuckMallReflash() { Unbuilt("LuckMallFrame::DoRequestAcLuckMallReflash"); }
};
