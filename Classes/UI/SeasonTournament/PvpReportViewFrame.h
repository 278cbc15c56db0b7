#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The battles of a match in the season tournament. Each has a video.
class PvpReportViewFrame : public FormBase {
  public:
    static inline Single<PvpReportViewFrame> m_pThis;
    PvpReportViewFrame() : FormBase("PvpReportView.xml", Frame_Centred | Frame_Mutex | Frame_Still) {}
    using FormBase::Show;
    void Show(const MsgPVPPlayer& first, const MsgPVPPlayer& second, const MsgPVPReport& match);

  private:
    void _setText() override;
};
