#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Exploring the infinity realm.
class InfinityRealmExploreFrame : public BaseFrame {
  public:
    static inline Single<InfinityRealmExploreFrame> m_pThis;
    bool IsExploring() { return Unbuilt("InfinityRealmExploreFrame::IsExploring"); }
};
