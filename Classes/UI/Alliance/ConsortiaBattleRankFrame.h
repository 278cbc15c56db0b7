#pragma once
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The ranking of the five alliances in the Alliance Battle, now or when it was last held, and the members of the chosen
// one.
class ConsortiaBattleRankFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<ConsortiaBattleRankFrame> m_pThis;
    ConsortiaBattleRankFrame() : AlertSimpleEmptyFrame("ConsortiaBattleRankFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fillAlliance(D_Canvas& cell, int place);
    void _choose(u32 alliance);
    void _initTopUi();
    void _ask(int page);
    void _take(const MSG_RESP_CONSORTIA_BATTLE_RANK* page);
    void _fillMember(D_Canvas& cell, const ConsortiaBattleRank& member);

    std::vector<ConsortiaBattleOpponentConsortia> m_alliances;  // the best first
    u32 m_alliance = 0;
    D_ListBox_Binder<int> m_rows;
};
