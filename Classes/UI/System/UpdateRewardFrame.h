#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Offers rewards for an update.
class UpdateRewardFrame : public BaseFrame {
  public:
    static inline Single<UpdateRewardFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool, std::function<void()>) { Unbuilt("UpdateRewardFrame::Show"); }
    void sendUpdateRewardRequest() { Unbuilt("UpdateRewardFrame::sendUpdateRewardRequest"); }
};
