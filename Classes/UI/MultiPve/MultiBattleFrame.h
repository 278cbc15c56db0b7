/*
 * Offers one shared frame whose RemoveMultiBattleHero ignores its argument and hands its own name
 * to Unbuilt.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Battles with others against monsters.
class MultiBattleFrame : public BaseFrame {
  public:
    static inline Single<MultiBattleFrame> m_pThis;
    void RemoveMultiBattleHero(int) { Unbuilt("MultiBattleFrame::RemoveMultiBattleHero"); }
};
