#pragma once
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The report of a day of the season battle: a row for each member, which unfolds to his attacks.
class NGBReportFrame : public FormBase {
  public:
    static inline Single<NGBReportFrame> m_pThis;
    NGBReportFrame() : FormBase("NGBReportFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Show(int day);

  private:
    struct Row {
        NGBReportItem member;
        std::optional<NGBDeed> deed{};  // an attack, listed below the member's row
        bool operator==(const Row& other) const { return member.user == other.member.user && !deed && !other.deed; }
    };
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _setListType(int day);
    void _ask(int page);
    void _takePage(const MSG_RESP_NGB_REPORT* page);
    void _takeDeeds(const MSG_RESP_NGB_REPORT_DETAIL* deeds);
    void _refreshList();
    void _fill(D_Canvas& cell, const Row& row);
    void _fillMember(D_Canvas& cell, const NGBReportItem& member);
    void _toggle(i64 user);

    D_ListBox_Binder<Row> m_rows;
    std::vector<NGBReportItem> m_members;
    std::vector<NGBDeed> m_deeds;  // attacks of the member whose row is open
    i64 m_open = 0;
    int m_day = 1, m_asked = 0;  // m_asked: pages that are still to come
};
