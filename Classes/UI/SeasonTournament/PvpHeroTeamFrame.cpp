#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/HeroTeams.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"

static Player_Season* season() { return Player_Season::m_pThis; }
static const MSG_RESP_PVP_SEASON_INFO& info() { return season()->GetInfo(); }
static bool attacks() { return info().session && info().stage == PvpStage_Preliminaries; }
static bool isOpen() {
    const bool mayChange = attacks() || info().stage == PvpStage_Groups || info().stage == PvpStage_Finals;
    return info().stage == PvpStage_Enrolment || (info().session && mayChange);
}

void PvpHeroTeamFrame::_initUI() {
    Click("BtnClose", &PvpHeroTeamFrame::_closeClickEvt);
    Click("BtnSave", &PvpHeroTeamFrame::_commit);
    Click("#OrderBtn", [this] { _changeTab(true); });
    Click("OrderCanvas.BtnCanvas.BtnAttack", &PvpHeroTeamFrame::_keepOrder);
}

void PvpHeroTeamFrame::_setText() { TextId("OrderCanvas.BtnCanvas.BtnAttack.Label", 1); }

D_Canvas* PvpHeroTeamFrame::_orderOf(int team) {
    return Get<D_Canvas>(FormatText("OrderCanvas.Team%dCanvas", {team + 1}));
}

void PvpHeroTeamFrame::Show(int session) {
    m_session = session;
    Show(true);
}

static Best3Teams enrolled() {
    Best3Teams teams{};
    for (const PvpPlace place : info().team()) {
        if (place.team < 1 || place.team > teams.size()) continue;
        Best3Lineup& team = teams[place.team - 1u];
        if (team.count == team.heroes.size() || !GetMainPlayer()->GetHeroById(place.hero)) continue;
        team.heroes[team.count].id = u8(place.hero);
        team.heroes[team.count++].cell = place.place;
    }
    MakeTeamsValid(teams, int(teams[0].heroes.size()));
    return teams;
}

void PvpHeroTeamFrame::_initData() {
    Listen(SeasonChanged, &PvpHeroTeamFrame::_refresh);
    Listen(DayBegun, [this] { Close(false); });
    _load(enrolled());
    _changeTab(false);
}

// The player's unsaved changes stay, unless the server sends other teams than before.
void PvpHeroTeamFrame::_refresh() {
    const auto before = m_saved, edited = m_lineup;
    _load(enrolled());
    if (before == m_saved) m_lineup = edited;
    if (!m_orders) _changeTab(false);
}

void PvpHeroTeamFrame::_closeClickEvt(D_Control*) { m_orders ? _changeTab(false) : Close(false); }

bool PvpHeroTeamFrame::KeyBackClick() {
    if (!m_orders) return false;
    _changeTab(false);
    return true;
}

void PvpHeroTeamFrame::_changeTab(bool orders) {
    constexpr int Edit = 34529, Order = 34482, Fight = 34432, Save = 34246;
    m_orders = orders;
    Visible({{"SettingCanvas", !orders},
             {"BtnSave", !orders},
             {"#OrderBtn", !orders},
             {"#BtnLeftRotate", !orders},
             {"#BtnRightRotate", !orders},
             {"LabelHeroNum", !orders},
             {"Title", !orders},
             {"CanvasTop.LabelHeroTeamPower", !orders},
             {"CanvasTop.ImgPower", !orders},
             {"CanvasTop.LabelOrderTip", orders},
             {"OrderCanvas", orders}});
    TextId("Title", Edit);
    TextId("CanvasTop.LabelOrderTip", Order);
    TextId("BtnSave.Label", attacks() ? Fight : Save);
    if (!orders) return _edit();
    _order();
    m_takesOrder = true;
}

// A player who isn't enrolled in this session yet can enrol with unchanged teams.
void PvpHeroTeamFrame::_hasChanged() {
    Enable("BtnSave", attacks() || m_lineup != m_saved || m_session != info().session);
}

void PvpHeroTeamFrame::_keepOrder() {
    constexpr int NotAll = 174104;
    if (Refuse(!_isOrdered(), NotAll)) return;
    const auto before = m_lineup;
    for (size_t team = 0; team < before.size(); ++team) m_lineup[size_t(m_places[team])] = before[team];
    _changeTab(false);
}

void PvpHeroTeamFrame::_commit() {
    constexpr int EmptyTeam = 34483;
    // the enrolment may end while the player chooses
    if (Refuse(!isOpen(), Phrase::NotOpenNow) || Refuse(_hasEmptyTeam(), EmptyTeam)) return;
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP request{};
    for (u8 team = 0; team < Teams; ++team)
        for (u8 cell = 0; cell < Cells; ++cell)
            if (const u8 hero = m_lineup[team][cell]; hero && request.count < request.entries.size())
                request.entries[request.count++] = {hero, u8(cell + 1), u8(team + 1)};
    if (attacks()) return season()->AttackPvp(request);
    request.operation = PvpApply_Enrol;
    request.session = u8(m_session);
    RequestPvpApply(&request);
}
