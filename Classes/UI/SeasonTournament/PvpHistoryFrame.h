#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The four best players of each division in former seasons. Each season is requested once.
class PvpHistoryFrame : public BaseFrame {
  public:
    static inline Single<PvpHistoryFrame> m_pThis;
    PvpHistoryFrame() : BaseFrame("PvpHistory.xml", Frame_Centred | Frame_Mutex) {}
    void Server_RespPvpSeasonHonorInfo(const MSG_RESP_PVP_SEASON_HONOR& answer);

  private:
    using Honours = std::array<MSG_PVP_HONOR, 4>;
    using Season = std::pair<int, int>;  // season and session
    void _initUI() override;
    void _fitColumns();
    void _setText() override;
    void _initData() override;
    void _nextSession();
    void _chooseSeason(int season);
    void _fillSeason(D_Canvas& cell, int season);
    void _fillDivision(D_Canvas& cell, int division);
    void _showDivisions();
    void _showBest(int division);
    void _unfold(D_Canvas& place);
    void _clear();

    D_ListBox_Binder<int> m_seasons, m_divisions;
    std::map<Season, std::map<int, Honours>> m_known;  // by division
    std::map<int, Honours> m_coming;                   // parts of an answer that comes in several messages
    int m_session = 0, m_season = 0;
};
