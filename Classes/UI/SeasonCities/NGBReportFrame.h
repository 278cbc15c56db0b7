#pragma once
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/Common/FormBase.h"

// The report of a day of the season battle: a row for each member, which unfolds to his attacks.
class NGBReportFrame : public FormBase {
  public:
    static inline Single<NGBReportFrame> m_pThis;
    NGBReportFrame() : FormBase("NGBReportFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Show(int day);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _setListType(int day);
    void _takePage(const MSG_RESP_NGB_REPORT* page);
    void _takeDeeds(const MSG_RESP_NGB_REPORT_DETAIL* deeds);
    void _refreshList();
    void _fillDeeds(D_Canvas& block);
    void _fillMember(D_Canvas& cell, const NGBReportItem& member);
    void _toggle(i64 user);

    std::vector<NGBReportItem> m_members;
    std::vector<NGBDeed> m_deeds;  // attacks of the member whose row is open
    i64 m_open = 0, m_asked = 0;   // the open row, and the one that opens with the answer; 0: none
    int m_day = 1, m_listed = 1;   // the day for which the report opened, and that of the chosen tab
};
