/*
 * Declares the search window, whose rows and last battles come in two separate answers and are
 * matched by alliance id when a row is opened.
 */
#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Finds alliances by name.
class ConsortiaNewSearchFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewSearchFrame> m_pThis;
    ConsortiaNewSearchFrame() : FormBase2("ConsortiaNewSearchFrame.xml", Frame_Centred) {}
    void Server_RespRankConsortia(MSG_RESP_RANKCONSORTIA* page);
    void Server_RespRankConsortiaEx(MSG_RESP_RANKCONSORTIA_EX* battles);

  private:
    using Alliance = MSG_RESP_RANKCONSORTIA_TEMP;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _search();
    void _fill(D_Canvas& cell, const Alliance& alliance);
    void _view(const Alliance& alliance);
    void _join(const Alliance& alliance);

    D_ListBox_Binder<Alliance> m_found;
    std::map<i32, ConsortiaLastBattleInfo> m_lastBattles;  // by alliance
    // Compared when AllianceChanged arrives, to tell joining an alliance from a change within the
    // one the player already had.
    bool m_wasMember = false;                              // the player had an alliance when the window opened
};
