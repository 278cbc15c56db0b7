#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"
#include "Classes/UI/Dispute/PTRankData.h"

// The rankings of the territorial dispute: of the match, of the season by battles, and of all players by score.
class PTRankFrame : public FormBase {
  public:
    static inline Single<PTRankFrame> m_pThis;
    PTRankFrame() : FormBase("PTRankFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    bool KeyBackClick() override;

  private:
    enum E_Tab { Tab_Match, Tab_Fighters, Tab_Scores, Tabs, Tab_None = 255 };
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _selTab(int tab);
    void _gather(const MSG_RESP_RANKINFO& page);
    template <int Tab>
    void _fillWhole(D_Canvas& row, const T_PTRankData& data);
    void _fillScore(D_Canvas& row, const Ranked& place);

    std::array<float, Tabs> m_places{};                     // where the layout placed the tabs
    std::array<D_ListBox_Binder<T_PTRankData>, 2> m_lists;  // lists of the first two tabs
    std::vector<T_PTRankData> m_rows;                       // collected page by page
    RankingBoard m_scores;
    int m_tab = Tab_None;
    bool m_hasScores = false;  // the player has seen a page of the scores, to which he comes back
};
