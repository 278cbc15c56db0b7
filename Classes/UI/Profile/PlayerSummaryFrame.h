#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Another player's card.
class PlayerSummaryFrame : public BaseFrame {
  public:
    static inline Single<PlayerSummaryFrame> m_pThis;
    void DoDeleteFriend() { Unbuilt("PlayerSummaryFrame::DoDeleteFriend"); }
    void setReportContent(const std::string&) { Unbuilt("PlayerSummaryFrame::setReportContent"); }
};
