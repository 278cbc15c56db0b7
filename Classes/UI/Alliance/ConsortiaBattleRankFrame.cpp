/*
 * Shows the battle's alliances on the left and a paged ranking of the chosen alliance's members on
 * the right. m_alliance holds the choice: _choose changes it, _refresh redraws the alliance side,
 * and _ask fetches a page that ends up in _take. During a battle pages come from the server;
 * otherwise pages kept from the last season are used first. Both sources pass through _take, which
 * drops a page that doesn't belong to the current choice.
 */
#include "Classes/UI/Alliance/ConsortiaBattleRankFrame.h"

#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/UI/Common/CellIn.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "uitoolkit/D_Label.h"

// A macro and not a constant, because string literals standing side by side are joined at compile
// time.
#define RIGHT "#CanvasRight."

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

void ConsortiaBattleRankFrame::_initUI() {
    m_rows.Bind(this, "#ListConsortia", &ConsortiaBattleRankFrame::_fillAlliance);
    // The picker counts pages from 1, the requests from 0. _take adds the 1 again.
    Get<D_PagePickerCanvas>(RIGHT "CanvasPage")->SetCallback([this](int page) { _ask(page - 1); });
}

void ConsortiaBattleRankFrame::_initData() {
    Listen(ConsortiaBattleChanged, &ConsortiaBattleRankFrame::_refresh);
    Listen(ConsortiaBattleRankCame, &ConsortiaBattleRankFrame::_take);
    m_alliance = battle()->GetOwnAlliance();
    _refresh();
    // The right side stays hidden until a page arrives. This must come before the calls below, as
    // _take may run at once with a kept page and set both controls itself.
    Visible({{"#CanvasRight", false}, {"#CanvasEmpty", true}});
    if (battle()->IsConsortiaBattleStart()) {
        battle()->MyRequestConsortiaBattleInfo();
        _ask(OwnPage);
    } else if (const auto* page = battle()->GetSelfLastSeasonRankInfo()) {
        _take(page);
    }
}

void ConsortiaBattleRankFrame::_refresh() {
    m_alliances = battle()->GetAlliances();
    std::vector<int> places;
    // The rows receive just their places and look the alliance up in m_alliances, so that list has
    // to be replaced before the rows are bound.
    for (int place = 0; place < int(m_alliances.size()); ++place) places.push_back(place);
    m_rows.BindItemDatas(places, true);
    const bool isOwn = m_alliance == battle()->GetOwnAlliance();
    Visible({{RIGHT "SelfRank", isOwn}, {RIGHT "OtherRank", !isOwn}});
    _initTopUi();
}

void ConsortiaBattleRankFrame::_fillAlliance(D_Canvas& cell, int place) {
    const ConsortiaBattleOpponentConsortia& alliance = m_alliances[size_t(place)];
    const bool isChosen = alliance.id == m_alliance;
    for (const char* label : {"Label1", "Label2"}) cell.Text(label, PlainText(TextOf(alliance.name)));
    cell.Visible(
        {{"Label1", isChosen}, {"ImageSelected", isChosen}, {"Label2", !isChosen}, {"ImageNormal", !isChosen}});
    // The id is captured by value: alliance refers into m_alliances, which _refresh replaces as
    // soon as a choice is made.
    cell.OnClick([this, id = u32(alliance.id)](D_Control*) { _choose(id); });
}

void ConsortiaBattleRankFrame::_choose(u32 alliance) {
    if (alliance == m_alliance) return;
    m_alliance = alliance;
    _refresh();
    // Another alliance starts at its first page; the page last viewed belonged to the former one.
    _ask(0);
}

void ConsortiaBattleRankFrame::_initTopUi() {
    const auto found = std::ranges::find_if(m_alliances, [this](const auto& one) { return one.id == m_alliance; });
    // If the alliance isn't in the list, the heading keeps its previous values.
    if (found == m_alliances.end()) return;
    // The place in the list is taken as the rank, so the first entry shows 1.
    Text(RIGHT "LabelNum1", "%d", int(found - m_alliances.begin()) + 1);
    Text(RIGHT "LabelNum2", "%d", u32(found->power));
    Text(RIGHT "LabelNum3", "%d", u32(found->score));
    Get<D_AllianceFlagCanvas>(RIGHT "CanvasFlag")->SetFlag(found->banner);
}

// Pages of the last season that were seen already aren't asked for again.
void ConsortiaBattleRankFrame::_ask(int page) {
    // A running battle changes the scores, so its pages are requested every time. Otherwise a kept
    // page goes straight to _take, and a missing one is requested just if the battle counts as not
    // started.
    if (battle()->IsConsortiaBattleStart()) return RequestConsortiaBattleRank(m_alliance, u8(page));
    if (const auto* known = battle()->GetLastSeasonRankInfo(m_alliance, page)) return _take(known);
    if (battle()->IsConsortiaBattleNotStart()) RequestConsortiaBattleRankInactive(m_alliance, u8(page));
}

void ConsortiaBattleRankFrame::_take(const MSG_RESP_CONSORTIA_BATTLE_RANK* page) {
    if (page->result || page->alliance != m_alliance) return;  // the player has chosen another alliance meanwhile
    const bool isOwn = m_alliance == battle()->GetOwnAlliance();
    Visible({{"#CanvasRight", page->pages() > 0}, {"#CanvasEmpty", page->pages() == 0}});
    Get<D_PagePickerCanvas>(RIGHT "CanvasPage")->SetPicker(u32(page->pages()), page->page + 1u, 1);
    auto* list = Get<D_ListBox>(isOwn ? RIGHT "SelfRank.ListRank" : RIGHT "OtherRank.ListRank");
    list->RemoveAll();
    // Rows are numbered by position: if a page held 10 rows, page 2 would start from 20 and its
    // first row get rank 21. The loop works on a copy of each row, so the page itself, which may
    // be a kept one, isn't altered.
    int rank = page->page * page->PageSize;
    for (ConsortiaBattleRank member : page->rows()) {
        member.rank = u16(++rank);
        _fillMember(*list->Append()->Get<D_Canvas>("CanvasCell1"), member);
    }
    if (!isOwn) return;
    Visible(RIGHT "SelfRank.CanvasSelf");
    // The player's own row is drawn with the rank that came with the page, since he may stand on a
    // different page from the one shown.
    _fillMember(*Get<D_Canvas>(RIGHT "SelfRank.CanvasSelf"), page->own);
}

void ConsortiaBattleRankFrame::_fillMember(D_Canvas& cell, const ConsortiaBattleRank& member) {
    ShowRankBadge(cell, member.rank, "ImgRank", "LabelRank");
    cell.Text("LabelRank", "%d", member.rank);  // also 0
    D_Canvas& who = CellIn(cell, "CanvasOwn");
    auto* avatar = who.Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(HeadInfo(member.head));
    avatar->SetTouchUserId(member.user);
    who.Get<D_Label>("LabelName")->SetWidthLimit(true);
    who.Text("LabelName", PlainText(TextOf(member.name)));
    who.Text("LabelNum", "%d", i32(member.score));
    who.Text("labelCount", "%d", i32(member.power));
}
