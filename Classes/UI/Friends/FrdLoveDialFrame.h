#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The dial of friendship.
class FrdLoveDialFrame : public BaseFrame {
  public:
    static inline Single<FrdLoveDialFrame> m_pThis;
    void OnMapDialClick() { Unbuilt("FrdLoveDialFrame::OnMapDialClick"); }
    void OnEnterShowAdsRewardStatus() { Unbuilt("FrdLoveDialFrame::OnEnterShowAdsRewardStatus"); }
};
