#pragma once
#include "Classes/Net/NetCenter/PTerritoryHandler.h"
#include "Classes/UI/Common/FormBase2.h"

class D_ListBox;

// The player's battles in the territorial dispute, the newest first. Each has a video.
class PTLogsFrame : public FormBase2 {
  public:
    static inline Single<PTLogsFrame> m_pThis;
    PTLogsFrame() : FormBase2("PTLogsFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    bool KeyBackClick() override;
    void RespPTerritoryReport(const MSG_RESP_PTERRITORY_REPORT* message);
    const PTerritoryReport* GetReportItem(u32 id) const;  // null: this isn't the battle whose video was requested

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _onAddIn(D_Control* row);
    void _fill(D_Canvas& cell, const PTerritoryReport& report);
    void _replay(u32 id);

    D_ListBox* m_list = nullptr;
    bool m_isFilling = false;
    u32 m_newest = 0, m_oldest = 0, m_replayed = 0;
    std::map<u32, PTerritoryReport> m_reports;
};
