#pragma once
#include "Classes/Net/NetCenter/HeroChampionshipHandler.h"
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;

// The ranking of the championship, for all players or for the player's alliance. It replaces the screen from which it
// was opened.
class HeroChampionshipRankFrame : public FormBase {
  public:
    static inline Single<HeroChampionshipRankFrame> m_pThis;
    HeroChampionshipRankFrame() : FormBase("HeroChampionshipRank.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(FormBase* parent);
    void RespChampionshipUserRank(const MSG_RESP_CHAMPIONSHIP_RANKINFO& page);

  private:
    enum E_ChampionshipRankTab { Rank_All, Rank_Alliance };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _changeTab(E_ChampionshipRankTab tab);
    void _ask(int page);
    void _search();
    void _showTier(D_Canvas& row, i32 segment);
    void _back();

    FormBase* m_parent = nullptr;
    E_ChampionshipRankTab m_tab = Rank_All;
    int m_page = 0, m_pageCount = 0;
};
