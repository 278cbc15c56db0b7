#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The rankings of a war: players, alliances, and the two sides of the War of Nations.
class GVGRankFrame : public FormBase {
  public:
    static inline Single<GVGRankFrame> m_pThis;
    GVGRankFrame() : FormBase("GVGRankNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_GVGWorld world);
    void RefreshReward();  // a reward was claimed

  private:
    // The server's numbers, except the last one.
    enum E_GVGRankFrameTab : int { Rank_Union = 11, Rank_Imperial, Rank_Players, Rank_Camps };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _onClickButtonInfo(D_Control* control) override;
    void _changeTag(int tab);
    void _open(const char* list, const char* own);
    void _update();
    void _fill(D_Canvas& cell, const Ranked& place);
    void _refreshCamp();
    void _reward();

    E_GVGWorld m_world = GVG_Alliances;
    int m_tab = Rank_Players;
    bool m_isClosed = false;     // the imperial cities can't be attacked yet
    std::map<int, int> m_pages;  // where each ranking was left, by tab
    RankingBoard m_board;
};
