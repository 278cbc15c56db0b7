/*
 * Lists teams to join and sends the player's applications. Requests go out from _showAll, _search
 * or a pull at the list, and RespTeamInfo puts each answer into m_teams, which draws its rows
 * through _fillTeam. m_applied remembers the teams asked since the screen was opened and decides
 * whether a row's button still works. m_isSearching keeps a pull from replacing a search result
 * with the general list.
 */
#include "Classes/UI/InfinityRealm/InfinityRealmAllTeamFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/InfinityRealm/InfinityRealmCreateTeamFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "engine/Action.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

enum {
    SearchTip = 195009,
    AllAsked = 195126,
    NobodyToAsk = 195127,
    OthersCome = 1923,
    Apply = 36006,
    Applied = 195011
};
constexpr const char* Search = "#EditSearch";

void InfinityRealmAllTeamFrame::_initUI() {
    // Seven digits make at most 9999999, which fits the int that _search gets from atoi.
    constexpr int Digits = 7;
    Get<D_EditBox>(Search)->setInputMaxLength(Digits);
    Get<D_EditBox>(Search)->SetNumberOnly(true);
    Click("#BtnClear", &InfinityRealmAllTeamFrame::_showAll);
    Click("#BtnSearch", &InfinityRealmAllTeamFrame::_search);
    Click("#CanvasMain.BtnCreate", &InfinityRealmAllTeamFrame::_create);
    Click("#CanvasMain.BtnQuick", &InfinityRealmAllTeamFrame::_applyToAll);
    m_teams.Bind(this, "#CanvasMain.ListView", &InfinityRealmAllTeamFrame::_fillTeam);
    m_teams.GetListBox()->GetTableView()->SetScrollViewDidScrollCallback([this](D_TableView*) { _pulled(); });
}

void InfinityRealmAllTeamFrame::_initData() {
    // Forgets the applications of the last visit, so all rows can be applied to again.
    m_applied.clear();
    auto* box = Get<D_EditBox>(Search);
    box->SetTip(GetTextInfo(SearchTip));
    box->SetTipColor({255, 255, 255});
    _showAll();
}

void InfinityRealmAllTeamFrame::_doClose() {
    FormBase2::_doClose();
    m_teams.BindItemDatas({});
}

void InfinityRealmAllTeamFrame::RespTeamInfo(const MSG_RESP_IR_TEAM_LIST& answer) {
    // An answer may arrive after the player has closed the screen.
    if (!IsShow()) return;
    std::vector<MSG_IR_TEAM_ABOUT> teams;
    for (const MSG_IR_TEAM_ABOUT team : answer.teams()) teams.push_back(team);
    Visible("#CanvasEmpty", teams.empty());
    // Takes the highlight off first, as its old index would now mark another team.
    m_teams.HighlightItemCell(-1);
    m_teams.BindItemDatas(teams);
}

void InfinityRealmAllTeamFrame::_fillTeam(D_Canvas& row, const MSG_IR_TEAM_ABOUT& team) {
    const bool isNew = !m_applied.contains(team.id);
    row.Enable("Button", isNew);
    row.TextId("Button.Label", isNew ? Apply : Applied);
    // The handler keeps the id itself, since the list's data may be replaced before the click.
    row.Click("Button", [this, id = i32(team.id)] { _apply(id); });
    auto* name = row.Get<D_Label>("LabelName");
    name->SetFontSize(float(GetFixedSize(20)));
    name->SetWidthLimit(true);
    name->SetText(RealmName(team.name).Plain());
    row.Text("CanvasPower.LabelPower", "%d", i32(team.power));
    CentreRow(row.Get<D_Canvas>("CanvasPower"), 4);
    ShowRealmPlaces(row, team.users, team.heads);
}

// ---- joining

bool InfinityRealmAllTeamFrame::_hasTeam() {
    constexpr int HasOne = 195094;
    return Refuse(Player_InfinityRealm::m_pThis->HasTeam(), HasOne);
}

void InfinityRealmAllTeamFrame::_apply(int team) {
    // The order counts: a team may be marked as asked only if the request really follows. insert
    // also tells whether the team is new, so a second tap on it sends nothing.
    if (_hasTeam() || !m_applied.insert(team).second) return;
    RequestInfinityRealmOperate({.operation = Realm_Join, .team = team, .choice = RealmJoin_One});
    // Draws the rows anew, so that the button changes to "applied" and goes dead.
    m_teams.RefreshByBindedDatas(true);
}

void InfinityRealmAllTeamFrame::_applyToAll() {
    constexpr size_t Most = 20;
    if (_hasTeam()) return;
    std::vector<i64> teams;
    // The size is tested before insert, so teams beyond the limit stay unmarked. With 30 new teams
    // the first press asks 20, the second the other 10, and the third finds nobody to ask.
    for (const MSG_IR_TEAM_ABOUT& team : m_teams.GetItems())
        if (teams.size() < Most && m_applied.insert(team.id).second) teams.push_back(team.id);
    if (Refuse(teams.empty(), NobodyToAsk)) return;
    RequestInfinityRealmOperate({.operation = Realm_Join, .ids = teams, .choice = RealmJoin_Any});
    m_teams.RefreshByBindedDatas(true);
    ShowMsg(AllAsked);
}

void InfinityRealmAllTeamFrame::_create() {
    if (!_hasTeam()) InfinityRealmCreateTeamFrame::m_pThis->Open();
}

// ---- the list

void InfinityRealmAllTeamFrame::_search() {
    const std::string& number = Get<D_EditBox>(Search)->GetText();
    // The hint inside the box serves as the refusal too.
    if (Refuse(number.empty(), SearchTip)) return;
    m_isSearching = true;
    Visible("#BtnClear");
    RequestInfinityRealmTeam(atoi(number.c_str()));
    // Empties the list until RespTeamInfo brings the result.
    m_teams.BindItemDatas({});
}

void InfinityRealmAllTeamFrame::_showAll() {
    m_isSearching = false;
    Get<D_EditBox>(Search)->SetText("");
    Visible({{"#BtnClear", false}, {"#CanvasEmpty", false}});
    m_teams.BindItemDatas({});
    // Number 0 asks for the general list instead of one team.
    RequestInfinityRealmTeam(0);
}

// Loads more teams when the player has pulled the list past its end.
void InfinityRealmAllTeamFrame::_pulled() {
    constexpr int Few = 5, Far = 40;
    D_ListBox* list = m_teams.GetListBox();
    // A list of fewer than 5 teams doesn't load more, however far it is pulled.
    if (m_isSearching || m_teams.Count() < Few || list->GetViewOffset().y <= GetFixedSize(Far)) return;
    // The callback comes many times during one pull. Each time the wait starts again, so a single
    // request leaves 0.2 seconds after the last call.
    list->stopAllActions();
    list->runAction(engine::act::sequence(
        {engine::act::delay(0.2f), engine::act::call(this, &InfinityRealmAllTeamFrame::_requestTeam)}));
}

void InfinityRealmAllTeamFrame::_requestTeam() {
    // During the delay the screen may have been closed or a search begun.
    if (!IsShow() || m_isSearching) return;
    RequestInfinityRealmTeam(0);
    ShowMsg(OthersCome);
}
