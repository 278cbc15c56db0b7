#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The last battles of the player and of his alliance in the war. He can watch his own again.
class GVGBattleReportFrame : public FormBase {
  public:
    static inline Single<GVGBattleReportFrame> m_pThis;
    GVGBattleReportFrame() : FormBase("GVGBattleReportNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void RequestTempReport(const MSG_RESP_GVG_REPORT& part);
    void RequestGuildBattleReport(const MSG_RESP_GVG_GUILDREPORT& part);

  private:
    enum E_BattleReport_Type { Reports_Own, Reports_Alliance };
    void _initUI() override;
    void _initData() override;
    void _setTab(int tab);
    void _showLists(bool isEmpty);
    void _fillOwn(D_Canvas& cell, const GVGBattleReport& report);
    void _fillAlliance(D_Canvas& cell, const GVGGuildBattleReport& report);
    void _goTo(i32 lot);

    int m_tab = Reports_Own;
    std::vector<GVGBattleReport> m_ownParts;  // parts of the list, until the last has come
    std::vector<GVGGuildBattleReport> m_allianceParts;
    D_ListBox_Binder<GVGBattleReport> m_own;
    D_ListBox_Binder<GVGGuildBattleReport> m_alliance;
};
