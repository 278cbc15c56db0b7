/*
 * Shows a ranking for one challenge, with the date of each player's victory. The tab and the
 * challenge together decide which board to request, and a click on either ends in _ask. The answer
 * comes back through m_board, which fills the rows with _fillRow and hands the player's own result
 * to _showOwn. Without a chosen challenge nothing is requested.
 */
#include "Classes/UI/Towers/TowerDefenseChallengeRankFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"

void TowerDefenseChallengeRankFrame::Show(int challenge) {
    // Stored before the form opens, because _initData reads it to choose the row.
    m_first = challenge;
    Show(true);
}

void TowerDefenseChallengeRankFrame::_initUI() {
    _bindTabClick("CanvasMain.CanvasTabs", &TowerDefenseChallengeRankFrame::_clickTab);
    m_challenges.Bind(this, "CanvasMain.ListBox", &TowerDefenseChallengeRankFrame::_fillChallenge);
    m_challenges.OnClick(this, &TowerDefenseChallengeRankFrame::_clickChallenge);
    m_board.Bind(this,
                 {.list = "CanvasMain.CanvasRank.ListBoxRank",
                  .pages = "CanvasMain.CanvasPages",
                  .empty = "#CanvasNone",
                  .opensFirst = true,
                  .tellsSelector = true,
                  .isOpen = [] { return m_pThis->m_instance != nullptr; },
                  .keepsRows = true},
                 &TowerDefenseChallengeRankFrame::_fillRow);
    // For these boards ownRank holds the time of the player's victory, not a position. A page
    // without entries is passed on as -1, which hides the player's own row.
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) { _showOwn(page.entryCount ? page.ownRank : -1); });
}

void TowerDefenseChallengeRankFrame::_initData() {
    // Must be null before the tab is triggered: the tab click then only sets m_tab and the tip,
    // and _ask sends nothing. The request follows when a challenge is selected below.
    m_instance = nullptr;
    m_board.Clear();
    Visible({{"#CanvasSelf", false}, {"#CanvasNone", true}});  // until the answer comes
    _triggerTabClick("CanvasMain.CanvasTabs", 0);
    // With m_first at -1 no row is selected, but the view still needs a valid index, so it goes to
    // row 0.
    m_challenges.GetListBox()->SetFirstBuildCallback(
        [this](int) { m_challenges.GetListBox()->AdjustViewAtIndex(std::max(m_first, 0)); });
    m_challenges.BindAndSelect(StaticDB::FetchTDChallengeInstaces(), m_first);
}

void TowerDefenseChallengeRankFrame::_clickTab(D_Control* tab) {
    constexpr int First = 182051, Best = 182149;
    m_tab = tab->getTag();
    TextId("#LabelTip", m_tab == 1 ? First : Best);
    _ask();
}

void TowerDefenseChallengeRankFrame::_fillChallenge(D_Canvas& cell, const T_TDInstace* instance) {
    cell.TextId("Label", Phrase::ChallengeNumber, instance->Name);
    cell.TextId("CanvasSelected.Label", Phrase::ChallengeNumber, instance->Name);
}

bool TowerDefenseChallengeRankFrame::_clickChallenge(D_Canvas&, const T_TDInstace* instance) {
    PlayClickSound();  // the first challenge is clicked for the player
    m_instance = instance;
    _ask();
    return true;
}

void TowerDefenseChallengeRankFrame::_ask() {
    constexpr int First = 26, Best = 25;
    // Tab 1 asks for board 26 and any other tab for board 25, with the challenge ID as the key.
    // For example, tab 1 and challenge 7 give Open(26, 7).
    if (m_instance) m_board.Open(m_tab == 1 ? First : Best, u32(m_instance->ID));
}

// Time 0 means that there is no date, and gives the "not yet" text instead of a day in 1970.
static std::string dateOf(int time) {
    constexpr int On = 182049, NotYet = 182042;
    return time ? FormatText(GetTextInfo(On), {FormatTimeToDate(u32(time), "%Y-%m-%d")}) : GetTextInfo(NotYet);
}

void TowerDefenseChallengeRankFrame::_fillRow(D_Canvas& row, const Ranked& place) {
    row.Text("LabelDate", dateOf(place.value));
}

void TowerDefenseChallengeRankFrame::_showOwn(int time) {
    // Three cases: below 0 hides the row, 0 shows it with the "not yet" text, and a positive time
    // shows it with its date.
    Visible("#CanvasSelf", time >= 0);
    if (time < 0) return;
    Get<D_AvatarCanvas>("#CanvasSelf.AvatarCanvas")->SetAvatar(nullptr);
    Get<D_AvatarCanvas>("#CanvasSelf.AvatarCanvas")->SetTouchUserId(GetUserId());
    Text("#CanvasSelf.LabelName", GetMainPlayer()->GetName());
    Text("#CanvasSelf.LabelDate", dateOf(time));
}
