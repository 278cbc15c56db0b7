#pragma once
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The screen over the map of a war: the alliance's goods, the player's line-ups, and the buttons for the plot that he
// has touched.
class GVGMainFrame : public BaseFrame {
  public:
    static inline Single<GVGMainFrame> m_pThis;
    GVGMainFrame() : BaseFrame("gvg_main.xml") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void LoadFrame() override;
    void Update(float seconds);  // once a second
    void CloseUI();              // back to the home city

    // ---- what has changed
    void RefreshNobility();
    void UpdatePlayerRes(GVG_RES_TYPE type);
    void UpdatePlayerResInfo();
    void UpdateTeamCanvas();
    void RefreshCityProcessTime();
    void ReflashTaskRed();
    void ReflashBattleReportID(const MSG_RESP_GVG_REPORTID& news);
    enum E_NewReports { NewOfUser = 1, NewOfAlliance = 2 };
    int TakeNewReports();  // both bits, for reports since the last call
    void RefreshMapTip(bool force);
    void ReflashFavoritePosCanvas();

    // ---- the touched plot
    void PickUpMapCell();
    void MapMoveNotify();
    void UpdateLotInfo();
    bool IsShowOperatorBtn();

  private:
    enum E_GVG_OPERATE_TYPE : int {
        Operate_Fight = 1,
        Operate_Favorite,
        Operate_Share,
        Operate_Info,
        Operate_GiveUp,
        Operate_LevelUp,
        Operate_Sign,
        Operate_Look,
        Operate_Entrust,
        Operate_MakeOver
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _poll(float seconds);

    // ---- beside the map: line-ups or remembered places, and the small map
    void _initSide();
    void _showPage(bool isPlaces);
    void _unfold(int team);
    void _fillTeam(D_Canvas& row, const GVGLineup& lineup);
    void _fillAction(D_Canvas& row, const GVGLineup& lineup);
    void _act(const GVGLineup& lineup);
    void _fillPlace(D_Canvas& cell, i32 lot);
    void _openMap();
    void _showDots();

    void _hidePanel();
    void _updateOperateTitle(const GVGLot& lot);
    void _updateOperateInfo(const GVGLot& lot);
    void _updateOperateBtns(const GVGLot& lot);
    void _updateAvoidWarTime();
    std::vector<E_GVG_OPERATE_TYPE> _operationsOn(const GVGLot& lot) const;
    void _fight(GVGLot& lot);
    void _operate(E_GVG_OPERATE_TYPE operation);

    std::vector<engine::Point> m_places;  // places of the buttons in the second row
    ReadingSide m_readingSide;
    CMyTimer m_poll, m_chatPoll, m_reportPoll;
    std::map<int, std::set<u32>> m_reports;  // ids by E_NewReports: each kind has numbers of its own
    int m_newReports = 0, m_unfolded = 0;    // m_unfolded: the unfolded line-up; 0: none
    std::map<i32, std::string> m_seenMarks;  // the alliance's marks that the player has seen
    D_Canvas* m_thumb = nullptr;
    D_ListBox_Binder<i32> m_favourites;
};
