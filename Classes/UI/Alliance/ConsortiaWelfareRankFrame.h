#pragma once
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/PageBar.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranking of an alliance's members by their activity, a page at a time.
class ConsortiaWelfareRankFrame : public FormBase {
  public:
    static inline Single<ConsortiaWelfareRankFrame> m_pThis;
    ConsortiaWelfareRankFrame() : FormBase("ConsortiaWelfareRank.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(FormBase* caller);  // `caller` shows again when this window closes
    void RespTerritoryConsortiaRank(const MSG_RESP_DOMAIN_CHEST_RANK* page);

  private:
    using Row = MSG_RESP_DOMAIN_CHEST_RANK_TEMP;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const Row& row, int index);

    D_ListBox_Binder<Row> m_rows;
    PageBar m_pages;
    int m_page = 0;
    FormBase* m_caller = nullptr;
};
