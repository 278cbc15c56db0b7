/*
 * Shows a ranking that grows page by page. The binder draws its rows through _fill, which shares
 * _fillRank with the player's own line. Closing clears the rows, because the next page is checked
 * against their count.
 */
#pragma once
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranking of an alliance's members by their activity.
class AllianceWelfareRankFrame : public FormBase2 {
  public:
    static inline Single<AllianceWelfareRankFrame> m_pThis;
    AllianceWelfareRankFrame() : FormBase2("AllianceWelfareRankFrame.xml", Frame_Centred) {}
    void RespDomainChestRank(MSG_RESP_DOMAIN_CHEST_RANK* page);

  private:
    using Row = MSG_RESP_DOMAIN_CHEST_RANK_TEMP;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fill(D_Canvas& cell, const Row& row, int index);
    void _fillRank(D_Canvas& cell, const Row& row, int rank);
    D_ListBox_Binder<Row> m_rows;
};
