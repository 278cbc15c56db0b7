#pragma once
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Common/Cells/D_PowerRankCellCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Everybody by battle power, ten to a page. Others can be attacked from here. It begins anew each day.
class PowerRankFrame : public FormBase2 {
  public:
    static inline Single<PowerRankFrame> m_pThis;
    PowerRankFrame() : FormBase2("PowerRankFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Update(float seconds);
    void onRespPowerRankInfo(MSG_RESP_RANKINFO* page);
    void onRefreshRankInfo();

  private:
    void _initUI() override;
    void _initData() override;
    void _fillRow(D_Canvas& cell, const T_PowerRankCustomData& row);
    void _showOwn();
    void _attack(i64 user);

    D_ListBox_Binder<T_PowerRankCustomData> m_rows;
    int m_ownRank = 0;  // once his page has been seen
};
