#pragma once
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/UI/Common/BaseFrame.h"

// What stands over the map of a war: what the alliance has, the user's line-ups, and what can be done with the plot
// that he touched.
class GVGMainFrame : public BaseFrame {
  public:
    static inline Single<GVGMainFrame> m_pThis;
    GVGMainFrame() : BaseFrame("gvg_main.xml") {}
    bool KeyBackClick() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Update(float seconds);  // once a second
    void CloseUI();              // home

    // ---- what has changed
    void RefreshNobility();
    void UpdatePlayerRes(GVG_RES_TYPE type);
    void UpdatePlayerResInfo();
    void UpdateTeamCanvas();
    void RefreshCityProcessTime();
    void ReflashTaskRed();
    void ReflashBattleReportID(const MSG_RESP_GVG_REPORTID& news);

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
    void _initData() override;
    void _endWar();

    void _hidePanel();
    void _updateOperateTitle(const GVGLot& lot);
    void _updateOperateInfo(const GVGLot& lot);
    void _updateOperateBtns(const GVGLot& lot);
    void _updateAvoidWarTime();
    std::vector<E_GVG_OPERATE_TYPE> _operationsOn(const GVGLot& lot) const;
    void _fight(GVGLot& lot);
    void _operate(E_GVG_OPERATE_TYPE operation);

    std::vector<float> m_places;  // of the second row's buttons
    CMyTimer m_poll;
    std::set<u32> m_reports;
    bool m_isOver = false;
};
