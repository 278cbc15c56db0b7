#pragma once
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Shows what the user has got.
class GainRewardPopFrame : public BaseFrame {
  public:
    static inline Single<GainRewardPopFrame> m_pThis;
    void Show(const std::vector<MSG_RESP_SHOW_GETREWARD>&) { Unbuilt("GainRewardPopFrame::Show"); }
};
