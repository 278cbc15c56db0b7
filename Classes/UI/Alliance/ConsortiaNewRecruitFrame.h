#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Recruitment notices of alliances, which pay for them. A leader can publish a notice of his alliance here.
class ConsortiaNewRecruitFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewRecruitFrame> m_pThis;
    ConsortiaNewRecruitFrame() : FormBase2("ConsortiaNewRecruitFrame.xml", Frame_Centred) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh();
    void OnPublished();
    void Server_RespConsortiaRecruiMentInfo(MSG_RESP_CONSORTIA_RECRUITMENT_INFO* page);

  private:
    void _initUI() override;
    void _initData() override;
    void _allowTyping();
    void _fill(D_Canvas& cell, const ConsortiaRecruitmentInfo& notice);
    void _showWait(D_Canvas& cell);
    void _update();
    void _publish();

    D_ListBox_Binder<ConsortiaRecruitmentInfo> m_notices;
    i64 m_waitEnd = 0;       // server time at which the player's alliance may publish again
    bool m_isStale = false;  // the notices are those of the last visit
    bool m_counts = false;   // the row of the player's alliance shows a countdown to m_waitEnd
};
