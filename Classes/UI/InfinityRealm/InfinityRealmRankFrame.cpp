/*
 * Adapts the players' ranking of the base class and runs the teams' ranking itself. _openSecond
 * empties the team list and requests its first page; Server_RespTeamRank then sets the page
 * picker, builds the row of the player's own team and binds the teams. Requests and answers count
 * pages from 0 but the picker counts from 1, so the number is shifted in both directions. m_page
 * keeps the page last accepted, from which _fillTeam works out the ranks.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmRankFrame.h"

#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

constexpr int PageSize = 10, MostTeams = 1'000'000;
constexpr const char* Pages = "#PagePickerCanvas";

void InfinityRealmRankFrame::_initData() {
    constexpr int PlayersTitle = 101043, TeamsTitle = 195130;
    TextId("#CanvasTabs.Tab1.CanvasTabTitle.Label", PlayersTitle);
    TextId("#CanvasTabs.Tab2.CanvasTabTitle.Label", TeamsTitle);
}

void InfinityRealmRankFrame::_fillPlayer(D_Canvas& row, const Ranked& place) {
    MiniGameCommonRankFrame::_fillPlayer(row, place);
    const D_Control* own = GetControl("#CanvasRank1.CanvasSelf");
    // The row may be CanvasSelf itself or one whose canvas is CanvasSelf, so both are compared.
    const bool isBelowList = &row == own || row.GetCanvas() == own;
    const i64 points = Player_InfinityRealm::m_pThis->GetSeason().points;  // newer than the ranking
    row.Text("CanvasOwn.LabelNum1", "%d", isBelowList ? points : place.secondValue);
    auto* name = dynamic_cast<D_Label*>(row.GetControl("CanvasOwn.LabelName"));
    if (!name) return;
    name->SetFontSize(float(GetFixedSize(22)));
    name->SetWidthLimit(true);
}

// ---- teams

void InfinityRealmRankFrame::_bindSecond() {
    m_teams.Bind(this, "#CanvasRank2.ListBox", &InfinityRealmRankFrame::_fillTeam);
}

void InfinityRealmRankFrame::_openSecond() {
    // Both stay hidden until the answer tells whether there are any teams.
    Visible({{"#CanvasRank2.CanvasSelf", false}, {"#CanvasEmpty", false}});
    m_teams.BindItemDatas({});
    auto* pages = Get<D_PagePickerCanvas>(Pages);  // the ranking of players turns its pages with it, too
    // Shows a single page until the answer brings the total. Picker page 3 then requests page 2.
    pages->SetPicker(1, 1, 1);
    pages->SetCallback([this](int page) { RequestPlayerRank(page - 1, _secondRanking(), 0, 0); });
    RequestPlayerRank(0, _secondRanking(), 0, 0);
}

void InfinityRealmRankFrame::Server_RespTeamRank(const MSG_RESP_IR_RANK_INFO& page) {
    // The last page, counted from 0: 41 teams give 40 / 10 = 4, and 40 teams give 39 / 10 = 3.
    // With no teams the -1 is clamped to 0, so page 0 is still accepted.
    const int last = int(std::clamp<i64>(page.total - i64{1}, 0, MostTeams)) / PageSize;
    if (!IsShow() || page.page < 0 || page.page > last) return;
    m_page = page.page;
    Get<D_PagePickerCanvas>(Pages)->SetPicker(u32(last + 1), u32(m_page + 1), 1);
    std::vector<MSG_IR_RANKINFO> teams;
    for (const MSG_IR_RANKINFO team : page.teams()) teams.push_back(team);
    Visible({{"#CanvasEmpty", teams.empty()}, {"#CanvasRank2.CanvasSelf", !teams.empty()}});
    if (!teams.empty()) {
        // The answer brings only the rank of the player's own team, so the rest of its row comes
        // from the season data.
        const MSG_IR_TEAM_INFO& team = Player_InfinityRealm::m_pThis->GetSeason().team;
        MSG_IR_RANKINFO own{};
        i64 points = 0;
        own.name = team.name;
        for (size_t n = 0; n < team.members.size(); ++n) {
            points += team.members[n].points;
            own.users[n] = team.members[n].user;
            own.heads[n] = team.members[n].head;
        }
        // The sum is made in 64 bits and then limited, so a large total ends at INT_MAX instead of
        // wrapping round.
        own.points = i32(std::clamp<i64>(points, 0, INT_MAX));
        _fillRow(*Get<D_Canvas>("#CanvasRank2.CanvasSelf.CanvasCell1"), own, page.ownRank);
    }
    m_teams.HighlightItemCell(-1);
    m_teams.BindItemDatas(teams);
}

void InfinityRealmRankFrame::_fillTeam(D_Canvas& row, const MSG_IR_RANKINFO& team, int place) {
    // On page 2 the row at place 4 has rank 2 * 10 + 4 + 1 = 25.
    _fillRow(row, team, m_page * PageSize + place + 1);
}

void InfinityRealmRankFrame::_fillRow(D_Canvas& row, const MSG_IR_RANKINFO& team, int rank) {
    Tool_FillRankInfo(rank, row.Get<D_Image>("ImageRank"), row.Get<D_Label>("LabelRank"));
    row.Get<D_Label>("LabelName")->SetWidthLimit(true);
    row.Text("LabelName", RealmName(team.name).Plain());
    row.Text("LabelNum2", "%d", i32(team.points));
    ShowRealmPlaces(row, team.users, team.heads);
}
