/*
 * Declares the screen that pages through the alliance ranking. Two kinds of answers feed it:
 * AppendItemConsortia draws a page, while AppendItemConsortiaEx only adds the battles that _open
 * needs.
 */
#pragma once
#include "Classes/UI/Alliance/ConsortiaRanks.h"
#include "Classes/UI/Common/Cells/D_ConsortiaRankCellCanvas.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranking of all alliances, page by page, with the player's alliance above.
class ConsortiaRankFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaRankFrame> m_pThis;
    ConsortiaRankFrame() : FormBase2("ConsortiaRankFrame.xml", Frame_Centred) {}
    void AppendItemConsortia(const MSG_RESP_RANKCONSORTIA* page);
    void AppendItemConsortiaEx(const MSG_RESP_RANKCONSORTIA_EX* battles) { m_known.Keep(*battles); }
    // Asks for the page on view, so a refresh does not throw the player back to the first one.
    void onMsgConsortiaInfoChange() { _ask(m_page); }

  private:
    void _initUI() override;
    void _initData() override;
    void _ask(int page);
    void _fitList(bool isMember);
    void _fill(D_Canvas& cell, const T_RankAllianceCustomData& alliance);
    void _refreshMyInfo();
    void _open(int alliance);
    void _openOwn();

    ConsortiaRanks m_known;
    D_ListBox_Binder<T_RankAllianceCustomData> m_ranks;
    // Counts from 0 and is set from the answer, not from the request.
    int m_page = 0;
    engine::Rect m_list;  // place and size in the layout
};
