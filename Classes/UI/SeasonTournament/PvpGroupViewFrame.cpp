/*
 * Lists the divisions of a session, marks the player's own division and those with a bet, and
 * reports the chosen one to the caller. Show stores its arguments before it binds the list,
 * because _fill reads them for each cell.
 */
#include "Classes/UI/SeasonTournament/PvpGroupViewFrame.h"

#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/SeasonTournament/SeasonScreen.h"

void PvpGroupViewFrame::_initUI() {
    m_divisions.OnClick(this, &PvpGroupViewFrame::_choose);
    m_divisions.Bind(this, "Main.List", &PvpGroupViewFrame::_fill);
}

void PvpGroupViewFrame::_setText() { TextId("#Name", 174050); }

void PvpGroupViewFrame::Show(std::function<void(int)> choose, const PvpSession& session, int division) {
    if (IsShow()) return;
    m_choose = std::move(choose);
    m_session = session;
    m_division = division;
    Show(true);
    m_divisions.BindItemDatas(SeasonScreen::CountTo(session.groups));
}

void PvpGroupViewFrame::_fill(D_Canvas& cell, int division) {
    const MSG_RESP_PVP_SEASON_INFO& info = Player_Season::m_pThis->GetInfo();
    // Divisions count from 1 and the bets from 0, so division 3 looks at hasBet[2]. A list of bets
    // that is too short means no bet.
    const bool isBetOn = m_session.id == SeasonScreen::BetSession && size_t(division) <= info.hasBet.size() &&
                         info.hasBet[size_t(division) - 1] == 1;
    cell.Text("L", "NO.%d", division);
    cell.Visible({{"AImg", info.session == m_session.id && info.division == division}, {"BImg", isBetOn}});
    cell.Image("Bkg", division == m_division ? "ui/res/pvp/rm_bs.png" : "ui/res/pvp/rm_b.png");
}

void PvpGroupViewFrame::_choose(int division) {
    constexpr int IsShown = 174051;
    // Tapping the division already in view gives a message and leaves the window open.
    if (Refuse(division == m_division, IsShown)) return;
    Close(false);
    if (m_choose) m_choose(division);
}
