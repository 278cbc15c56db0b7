/*
 * Shows the rewards for a chosen session and kind. The left list sets m_session and the buttons at
 * the top set m_kind; both ways end in _show, which marks the buttons, picks the tip and binds the
 * right list anew. The lists hold pointers to entries of the static data, not copies.
 */
#include "Classes/UI/SeasonTournament/PvpRewardFrame.h"

#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/SeasonTournament/SeasonReward.h"

// The order is that of the buttons: entry n belongs to Main.Top.A_n. Clicks, names and highlights
// all count through this table, so a new kind needs a button at the same place.
constexpr std::pair<int, int> Kinds[] = {  // kind of reward, and id of its name
    {PvpReward_Finals, 174062},
    {PvpReward_Places, 174101},
    {PvpReward_Groups, 174063},
    {PvpReward_Preliminaries, 174064}};

void PvpRewardFrame::_initUI() {
    int n = 0;
    for (const auto& [kind, name] : Kinds)
        Click(FormatText("Main.Top.A_%d", {++n}), [this, kind = kind] {
            m_kind = kind;
            _show();
        });
    m_sessions.OnClick(this, &PvpRewardFrame::_chooseSession);
    m_sessions.Bind(this, "Main.List_L", &PvpRewardFrame::_fillSession);
    m_sessions.SetIgnoreHighlightedClick(false);
    m_rewards.Bind(this, "Main.List_R", &PvpRewardFrame::_fillReward);
}

void PvpRewardFrame::_setText() {
    TextId("#Name", 174061);
    int n = 0;
    for (const auto& [kind, name] : Kinds) TextId(FormatText("Main.Top.A_%d.Label", {++n}), name);
}

void PvpRewardFrame::_initData() {
    // Set before the list makes its choice, because that choice leads to _show, which reads
    // m_kind.
    m_kind = PvpReward_Finals;
    std::vector<const T_PvpKingSession*> sessions;
    for (const T_PvpKingSession& session : StaticDB::GetPvpKing().sessions) sessions.push_back(&session);
    m_sessions.BindAndSelect(std::move(sessions), 0);
}

void PvpRewardFrame::_fillSession(D_Canvas& cell, const T_PvpKingSession* session) {
    constexpr TabNames Colours{{255, 255, 255}, {153, 201, 250}};
    cell.TextId("Label", session->PlayNameID);
    Colours(cell, session == m_session);
}

void PvpRewardFrame::_chooseSession(const T_PvpKingSession* session) {
    m_session = session;
    // A cell gets its colours when it is filled, so all cells are updated to unmark the old
    // session and mark the new one.
    for (int i = 0; i < m_sessions.Count(); ++i) m_sessions.UpdateItemCell(m_sessions.GetCellByIndex(i));
    _show();
}

void PvpRewardFrame::_show() {
    constexpr int Tip = 174071, PlacesTip = 174102;
    if (!m_session) return;  // the list chooses a session with its first frame
    int n = 0;
    for (const auto& [kind, name] : Kinds) BrownTabs(Get(FormatText("Main.Top.A_%d", {++n})), kind == m_kind);
    // The tips of the other kinds are found by adding the kind's number to Tip; the places have an
    // id outside that row.
    TextId("Main.Tip", m_kind == PvpReward_Places ? PlacesTip : Tip + m_kind);
    const auto found = m_session->rewards.find(m_kind);
    std::vector<const T_PvpKingReward*> lines;
    // Without rewards of this kind the list is still bound, but empty, so the lines shown before
    // don't stay.
    if (found != m_session->rewards.end())
        for (const T_PvpKingReward& line : found->second) lines.push_back(&line);
    m_rewards.BindItemDatas(std::move(lines));
}

void PvpRewardFrame::_fillReward(D_Canvas& cell, const T_PvpKingReward* line) {
    const T_PvpKingReward& reward = *line;
    constexpr int Place = 174065;
    m_kind == PvpReward_Finals ? cell.TextId("Label", Place, int(reward.Type)) : cell.TextId("Label", reward.TextId);
    ShowSeasonRewards(cell, FirstOf(reward.Reward, 6), this);
}
