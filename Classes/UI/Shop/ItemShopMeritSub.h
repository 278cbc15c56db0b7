#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The shop for merit.
class ItemShopMeritSub : public BaseFrame {
  public:
    static inline Single<ItemShopMeritSub> m_pThis;
    void Update(float) { Unbuilt("ItemShopMeritSub::Update"); }
    void UpdatePlayReputation() { Unbuilt("ItemShopMeritSub::UpdatePlayReputation"); }
};
