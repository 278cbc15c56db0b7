/*
 * Shows a ranking of players and, if m_rankings[1] is not 0, a second one on another tab. _initUI
 * first fits the lists to the layout and then binds a board to each. _beginData clears both boards
 * and opens the first tab, or the players directly when there are no tabs. Both ways end in _open,
 * which shows the right canvas and has the board open its ranking by number. The boards then have
 * their rows drawn by _fillPlayer and _fillAlliance.
 */
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "uitoolkit/D_ListBox.h"

void MiniGameCommonRankFrame::Show(E_ACTIVITY_TYPEID activity, bool animated) {
    // _bandOf later dereferences this lookup without a test, so an activity without tables must
    // not get past here.
    if (!StaticDB::GetMiniGameCommonFunctions(activity)) return;
    m_activity = activity;
    FormBase2::Show(animated);
}

// The player's own places under the lists. What shows them may lie in a canvas of its own.
constexpr const char *Own[] = {"#CanvasRank1.CanvasSelf", "#CanvasRank2.CanvasSelf"},
                     *OwnRow[] = {"#CanvasRank1.CanvasSelf.CanvasCell1", "#CanvasRank2.CanvasSelf.CanvasCell1"};

// Some layouts have a list's row beside the list. The player's own place looks like the rows then, and the list is
// higher without it. The row's tag is the ranking's number at the server.
void MiniGameCommonRankFrame::_useTemplate(int list) {
    // Lists count from 0, the layout's names from 1: list 0 belongs to "Template1" and
    // "#CanvasRank1".
    auto* row = dynamic_cast<D_Canvas*>(GetControl(FormatText("Template%d", {list + 1})));
    if (!row) return;
    int& ranking = m_rankings[size_t(list)];
    // A ranking of 0 stays 0, so a tag cannot switch on a second ranking that the game does not
    // have. A tag of 0 or less keeps the constructor's number.
    if (ranking && row->getTag() > 0) ranking = row->getTag();
    auto* rows = Get<D_ListBox>(FormatText("#CanvasRank%d.ListBox", {list + 1}));
    auto* own = Get<D_Canvas>(Own[list]);
    if (own->isVisible()) {
        auto* copy = static_cast<D_Canvas*>(row->Clone());
        // The copy gets the name that OwnRow looks for, so _initUI binds it as the row of the
        // player's own place.
        own->Append(copy, "CanvasCell1");
        // Centres the copy: 560 wide in a place 600 wide, it starts at 20.
        copy->setPosition({float(own->_width() - copy->_width()) / 2, float(own->_height() - copy->_height()) / 2});
        copy->HideLeftovers({"ImageBg"});
    }
    // The list's canvas holds a marker for each case, whose size and position the list takes over.
    // Without the marker the list stays as it is.
    if (const D_Control* place = rows->GetCanvas()->GetControl(own->isVisible() ? "CanvasSmall" : "CanvasBig")) {
        rows->setContentSize(place->getContentSize());
        rows->setPosition(place->getPosition());
    }
    row->setVisible(false);
    rows->SetTemplate(row);
}

void MiniGameCommonRankFrame::_initUI() {
    constexpr const char *Avatar = "CanvasOwn.AvatarCanvas", *Name = "CanvasOwn.LabelName";
    // Has to come first: it may change m_rankings and add the controls named in OwnRow, and both
    // are read below.
    for (int list : {0, 1}) _useTemplate(list);
    // m_kind is read at the click, so the rewards match the ranking that is open then.
    Click("#ButtonReward", [this] { MiniGameCommonRankRewardFrame::m_pThis->Show(m_activity, m_kind); });
    m_players.Bind(this,
                   {.list = "#CanvasRank1.ListBox",
                    .pages = "#PagePickerCanvas",
                    .own = GetControl(OwnRow[0]) ? OwnRow[0] : Own[0],
                    .empty = "#CanvasEmpty",
                    .opensFirst = true,
                    .ownNeedsEntries = true,
                    .keepsRows = true,
                    .avatar = Avatar,
                    .name = Name},
                   &MiniGameCommonRankFrame::_fillPlayer);
    // A page without entries hides the player's own place as well.
    m_players.OnPage([this](const MSG_RESP_RANKINFO& page) { Visible(Own[0], page.entryCount); });
    // With one ranking neither the second board nor the tabs are bound, so a layout for players
    // alone can do without them.
    if (!m_rankings[1]) return;
    _bindSecond();
    // The tag is cast as it is, so the tabs must carry the values of E_RankKind: 1 for players, 2
    // for alliances.
    _bindTabClick("#CanvasTabs", [this](D_Control* tab) { _open(E_RankKind(tab->getTag())); });
}

// Names the same page picker and the same "#CanvasEmpty" as the players' board; _open shows only
// one of the two lists at a time.
void MiniGameCommonRankFrame::_bindSecond() {
    constexpr const char *Avatar = "CanvasOwn.AvatarCanvas", *Name = "CanvasOwn.LabelName";
    m_alliances.Bind(this,
                     {.list = "#CanvasRank2.ListBox",
                      .pages = "#PagePickerCanvas",
                      .own = GetControl(OwnRow[1]) ? OwnRow[1] : Own[1],
                      .empty = "#CanvasEmpty",
                      .opensFirst = true,
                      .ownNeedsEntries = true,
                      .keepsRows = true,
                      .avatar = Avatar,
                      .name = Name},
                     &MiniGameCommonRankFrame::_fillAlliance);
    m_alliances.OnPage([this](const MSG_RESP_RANKINFO& page) { Visible(Own[1], page.entryCount); });
}

void MiniGameCommonRankFrame::_openSecond() { m_alliances.Open(m_rankings[1]); }

void MiniGameCommonRankFrame::_beginData() {
    FormBase2::_beginData();
    // The own places stay hidden until OnPage has a page with entries.
    HideLeftovers({"#CanvasTime", Own[0], Own[1]});
    m_players.Clear();
    m_alliances.Clear();
    // The tab's handler calls _open itself, so both branches lead there.
    m_rankings[1] ? _triggerTabClick("#CanvasTabs", 0) : _open(Rank_Players);
}

void MiniGameCommonRankFrame::_open(E_RankKind kind) {
    m_kind = kind;
    Visible("#CanvasRank1", kind == Rank_Players);
    if (m_rankings[1]) Visible("#CanvasRank2", kind == Rank_Alliances);
    kind == Rank_Players ? m_players.Open(m_rankings[0]) : _openSecond();
}

// The number is kept, so a later show that does not choose a ranking opens this one too.
void MiniGameCommonRankFrame::_openPlayers(int ranking) {
    m_rankings[0] = ranking;
    _open(Rank_Players);
}

const T_MiniGame_CommonFunctionsData* MiniGameCommonRankFrame::_bandOf(int rank) const {
    return BandOf(StaticDB::GetMiniGameCommonFunctions(m_activity)->ranks, rank);
}

static void showOwn(D_Canvas& row, bool isHeld) {
    row.Visible("CanvasOwn", isHeld);
    if (row.GetControl("CanvasEmpty")) row.Visible("CanvasEmpty", !isHeld);  // not all layouts have something for it
}

// Shows the holder of a rank. False: the rank is free.
static bool showHolder(D_Canvas& row, const Ranked& place, i64 holder) {
    // The player's own place counts as held even if the entry names no holder.
    const bool isHeld = place.isOwn || holder > 0;
    showOwn(row, isHeld);
    if (place.rank <= 0) row.Text("LabelRank", "1000+");
    return isHeld;
}

void MiniGameCommonRankFrame::_fillPlayer(D_Canvas& row, const Ranked& place) {
    const char* takes = "CanvasEmpty.LabelTip";  // its tag is the id of its text, if it has one
    // showHolder has to stand first in the test: it also switches the row between held and free,
    // which is needed even where the layout has no such label.
    if (showHolder(row, place, place.user) || !row.GetControl(takes)) return;
    const auto* band = _bandOf(place.rank);
    // Without a band for the rank the text gets 0 as its number.
    if (const int text = row.Get(takes)->getTag(); text > 0) row.TextId(takes, text, band ? band->Accumulate : 0);
}

void MiniGameCommonRankFrame::_fillAlliance(D_Canvas& row, const Ranked& place) {
    constexpr int NoAlliance = 115061;
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    // showHolder takes the player's own row as held in any case. A player without an alliance has
    // nothing to show there, so showOwn is called again with the corrected answer.
    const bool isHeld = showHolder(row, place, place.thirdValue) && (!place.isOwn || own.IsIn());
    showOwn(row, isHeld);
    // Overwrites what showHolder may have written: the own row without an alliance gets no rank, a
    // free rank 4 gets "4".
    if (!isHeld) row.Text("LabelRank", place.isOwn ? "" : FormatText("%d", {place.rank}));
    if (!isHeld && place.isOwn) row.TextId("CanvasEmpty.LabelTip", NoAlliance);
    if (!isHeld) return;
    // The own row takes name and flag from the player's alliance data, the others from the
    // ranking's entry.
    row.Text("CanvasOwn.LabelName", place.isOwn ? PlainText(own.name()) : place.secondName);
    row.Get<D_AllianceFlagCanvas>("CanvasOwn.AllianceFlagCanvas")->SetFlag(place.isOwn ? own.bannerId : place.banner);
}
