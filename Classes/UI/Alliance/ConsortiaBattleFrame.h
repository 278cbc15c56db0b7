#pragma once
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;

enum E_CiaBattleTab : int { CiaBattle_Help, CiaBattle_Opponents, CiaBattle_Rank, CiaBattle_Report };

// The Alliance Battle in one window: the opponents, the ranking, who attacked the player, and the rules.
class ConsortiaBattleFrame : public FormBase {
  public:
    static inline Single<ConsortiaBattleFrame> m_pThis;
    ConsortiaBattleFrame() : FormBase("ConsortiaBattle.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    virtual void Show(FormBase* parent);
    void ShowFrame() override;
    void ChangeTab(E_CiaBattleTab tab);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _refresh();
    void _updateTabsUI();
    void _tabBtnClick(D_Control* tab);
    bool _checkGoToRankPageValid();
    void _updateTime(float seconds);

    // ---- the opponents
    void _showMainUI();
    void _updateOpponentItem(D_Canvas& item, const ConsortiaBattleOpponentConsortia* foe);
    void _opponentItemClick(D_Control* item);
    void _setOpponentItemSelect(D_Canvas* item);  // null: no opponent
    void _goToOpponentMember();
    void _updateSelfBaseInfo();
    void _updateChallengeBtn();

    // ---- the ranking
    void _showRankUI();
    void _requestAllMyRankInfo();
    void _requestRankPageInfo(u32 alliance, int page);
    void _takeRank(const MSG_RESP_CONSORTIA_BATTLE_RANK* page);
    void _setLoading(bool loading);
    void _updateRankMemberList();

    // ---- the reports
    void _showReportUI();
    void _updateReport();
    void _updateReportListItemUI(D_Canvas& item, const ConsortiaBattleReport& report);

    E_CiaBattleTab m_tab = CiaBattle_Opponents;
    D_Canvas* m_selected = nullptr;  // the selected opponent
    MSG_RESP_CONSORTIA_BATTLE_RANK m_rank{};
    bool m_isLoading = false;
    float m_untilReports = 0;  // seconds until the reports are asked for again
};
