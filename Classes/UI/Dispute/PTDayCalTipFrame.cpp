/*
 * Shows the final ranking of a match with the player's own place. RespRankInfo has to come before
 * Show, which hands the stored rows to the list and leaves none behind.
 */
#include "Classes/UI/Dispute/PTDayCalTipFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/UI/Battle/Outcome.h"

void PTDayCalTipFrame::_initUI() {
    Click("#BtnClose", &PTDayCalTipFrame::_leave);
    m_list.Bind(this, "CanvasMain.a.ListRank", &PTDayCalTipFrame::_fill);
}

void PTDayCalTipFrame::RespRankInfo(const MSG_RESP_RANKINFO& page) {
    m_rows = PTRankRows(page);
    m_players.clear();
    for (const T_PTRankData& row : m_rows) m_players.push_back(row.player.userId);
    // The index in the sorted ids is the colour, whatever the rank: of players 30, 10 and 20,
    // player 10 gets colour 0.
    std::ranges::sort(m_players);
}

void PTDayCalTipFrame::Show(int place) {
    if (IsShow()) return;
    BaseFrame2::Show();
    const bool hasWon = place == 1;
    TextId("#LabelLv", Phrase::Rank, place);
    Visible("#ImgLamp", hasWon);
    for (const char* image : {"#ImgSword", "#imgBg"}) Grey(image, !hasWon);
    ShowOutcome(*this, "#%sResult", hasWon);
    m_list.BindItemDatas(std::move(m_rows));
    // A moved vector has no certain content, so it is emptied outright.
    m_rows.clear();
}

void PTDayCalTipFrame::_fill(D_Canvas& row, const T_PTRankData& data, int index) {
    const auto found = std::ranges::find(m_players, i64(data.player.userId));
    row.Visible("a_1", index % 2 == 0);
    FillPTRank(row, data, found == m_players.end() ? TDM_NoColor : E_TDM_COLOR(found - m_players.begin()));
}

void PTDayCalTipFrame::Close(bool) {
    if (!IsShow()) return;
    BaseFrame2::Close(false);
    m_list.BindItemDatas({});
}

// The button and the back key also leave the dispute; Close alone does not.
void PTDayCalTipFrame::_leave() {
    Close(false);
    my<Player_PT>()->ExitPT();
}

bool PTDayCalTipFrame::KeyBackClick() {
    if (!IsShow()) return false;
    _leave();
    return true;
}
