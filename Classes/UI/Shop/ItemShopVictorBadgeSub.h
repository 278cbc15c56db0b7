#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The shop for victory badges.
class ItemShopVictorBadgeSub : public BaseFrame {
  public:
    static inline Single<ItemShopVictorBadgeSub> m_pThis;
    void Update(float) { Unbuilt("ItemShopVictorBadgeSub::Update"); }
    void UpdatePlayReputation() { Unbuilt("ItemShopVictorBadgeSub::UpdatePlayReputation"); }
};
