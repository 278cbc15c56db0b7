/*
 * Shows two rankings of the event, players and alliances, on two tabs of one window. Show() stores
 * the mode, _initUI() binds both lists to the same _fill(), and a tab click opens the ranking that
 * belongs to it. m_tab, taken from the tab's tag, decides which list and which own row are
 * visible, and also which rewards the reward button opens.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeRankFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"
#include "Classes/UI/Event/WorldTree/WorldTreeRankRewardsFrame.h"

void WorldTreeRankFrame::Show(T_ThemeActivityMode mode) {
    if (IsShow()) return;
    // Set before the window opens, because _fill() and the reward button read it.
    m_mode = mode;
    Show(true);
    TextId("#Title", WorldTreeLookOf(mode).ranks);
}

void WorldTreeRankFrame::_initUI() {
    // Both rankings share this look; the alliances' copy differs just in its list and own row.
    const RankingLook look{.list = "#ListBoxPerson",
                           .own = "#CanvasMyRank",
                           .empty = "#CanvasEmpty",
                           .tellsOwnValue = true,
                           .mostPages = 100,
                           .ownIsApart = true,
                           .badge = "ImageOrder",
                           .rank = "LabelOrder",
                           .avatar = "CanvasAvatar",
                           .name = "LabelName",
                           .medals = "HeroChampionship"};
    RankingLook alliances = look;
    alliances.list = "#ListBoxConsortia";
    alliances.own = "#CanvasConsortiaRank";
    m_players.Bind(this, look, &WorldTreeRankFrame::_fill);
    m_alliances.Bind(this, alliances, &WorldTreeRankFrame::_fill);
    // A late answer mustn't show again what the other tab has hidden.
    m_players.OnPage([this](const MSG_RESP_RANKINFO&) { Visible("#CanvasMyRank", !m_tab); });
    m_alliances.OnPage([this](const MSG_RESP_RANKINFO&) { Visible("#CanvasConsortiaRank", m_tab); });
    Click("#ButtonReward", [this] { WorldTreeRankRewardsFrame::m_pThis->Show(m_mode, m_tab, true); });
    // Needed before a tab is clicked, as _onClickTab() takes the tag for the number of the
    // ranking.
    NumberWorldTreeTabs(*this);
    _bindTabClick("#CanvasTabs", &WorldTreeRankFrame::_onClickTab);
}

void WorldTreeRankFrame::_setText() {
    for (const char* own : {"#CanvasMyRank", "#CanvasConsortiaRank"}) {
        auto& row = *Get<D_Canvas>(own);
        // A row that lacks either label is left as the layout has it.
        D_Control *caption = row.GetControl("LabelTitle"), *rank = row.GetControl("LabelRank");
        if (caption && rank) PlaceAfter(caption, rank, 15);
    }
}

// Goes through the click handler, so opening the window requests the players' ranking just as a
// touch on the tab would.
void WorldTreeRankFrame::_initData() { _triggerTabClick("#TabPerson"); }

void WorldTreeRankFrame::_onClickTab(D_Control* tab) {
    // Numbers under which the rankings are opened: 22 for players, 23 for alliances.
    enum { Players = 22, Alliances };
    m_tab = tab->getTag();
    Visible({{"#ListBoxPerson", !m_tab}, {"#ListBoxConsortia", m_tab}});
    m_tab ? m_alliances.Open(Alliances) : m_players.Open(Players);
    Visible({{"#CanvasMyRank", !m_tab}, {"#CanvasConsortiaRank", m_tab}});
}

void WorldTreeRankFrame::_fill(D_Canvas& row, const Ranked& place) {
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    // False just for the own row of a player without an alliance, whose name then stays empty and
    // whose flag is 0. With an alliance, the own row takes both from his alliance record instead
    // of the ranking entry.
    const bool isIn = !place.isOwn || own.IsIn();
    const char* rank =
        row.GetControl("LabelRank") ? "LabelRank" : "LabelOrder";  // the player's own row has its own label
    place.rank < 1 ? row.TextId(rank, Phrase::Unranked) : row.Text(rank, "%d", place.rank);
    // The rows of the two tabs differ in their parts, so name and flag are filled only where the
    // row has a place for them.
    if (row.GetControl("LabelConsortiaName"))
        row.Text("LabelConsortiaName", !isIn ? "" : place.isOwn ? own.name() : place.secondName);
    if (row.GetControl("ImageFlag")) ShowFlag(row, "ImageFlag", !isIn ? 0 : place.isOwn ? own.bannerId : place.banner);
    row.TextId("LabelCountTitle", WorldTreeLookOf(m_mode).score);
    row.Text("LabelCount", "%d", place.value);
}
