/*
 * Lets the player edit three teams on a wheel and change their order on a second tab, then sends
 * them off. The server's places become a lineup in enrolled(), and _load puts it into the editor;
 * _commit turns the edited lineup back into places. During the preliminaries of an enrolled player
 * the same request is an attack, otherwise an enrolment. m_orders tells which tab is in front, and
 * _changeTab must be the one to switch it, since it also resets the plates.
 */
#include "Classes/UI/SeasonTournament/PvpHeroTeamFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Arena/HeroTeams.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "uitoolkit/D_UI.h"

constexpr const char *Save = "SettingCanvas.BtnSave", *Attack = "SettingCanvas.BtnAttack";

static Player_Season* season() { return Player_Season::m_pThis; }
static const MSG_RESP_PVP_SEASON_INFO& info() { return season()->GetInfo(); }
static bool attacks() { return info().session && info().stage == PvpStage_Preliminaries; }
// Enrolment is open to all, the later stages just to a player who has a session. In the group
// stage with session 0 this is false, and _commit then depends on enrols().
static bool isOpen() {
    const bool mayChange = attacks() || info().stage == PvpStage_Groups || info().stage == PvpStage_Finals;
    return info().stage == PvpStage_Enrolment || (info().session && mayChange);
}
static bool enrols(int id) {  // a session may enrol in its own time
    const std::optional<PvpSession> session = season()->GetSession(id);
    return session && session->stage == PvpStage_Enrolment;
}

void PvpHeroTeamFrame::_initUI() {
    D_UI::FixedScreenFull(GetControl("Bkg"));
    m_wheel->setPositionY(-20);
    Click("Back", &PvpHeroTeamFrame::_closeClickEvt);
    for (const char* button : {Save, Attack})
        Click(button, [this] {
            if (m_isRotating) return;
            _commit();
            _deselect();
        });
    Click("#OrderBtn", [this] {
        if (!m_isRotating) _changeTab(true);
    });
    Click("OrderCanvas.BtnCanvas.BtnSave", &PvpHeroTeamFrame::_keepOrder);
    HideLeftovers({"OrderCanvas.BtnCanvas.BtnAttack"});
    for (int team = 0; team < Teams; ++team) _orderOf(team)->setIgnoreAnchor(false);
}

void PvpHeroTeamFrame::_setText() { TextId("OrderCanvas.BtnCanvas.BtnSave.Label", 1); }

D_Canvas* PvpHeroTeamFrame::_orderOf(int team) { return m_teams[size_t(team)]->Get<D_Canvas>("TeamCanvas"); }

void PvpHeroTeamFrame::_tellTeam(int team, size_t heroes, int power, bool) {
    _orderOf(team)->Text("LblHeroNum", "%d/%d", heroes, _mostHeroes());
    _orderOf(team)->Text("LabelPower", "%d", power);
}

void PvpHeroTeamFrame::Show(int session) {
    m_session = session;
    Show(false);
}

// Places from the server count teams from 1, so team 3 goes into teams[2]. A team number out of
// range, a hero beyond a team's capacity and a hero whom the player doesn't have are left out; the
// rest move up without gaps.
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
    NC::Notify(BuildingButtonsHidden);
}

// The player's unsaved changes stay, unless the server sends other teams than before.
void PvpHeroTeamFrame::_refresh() {
    if (!IsShow()) return;
    // Copies, because _load overwrites the lineup in the editor as well as the saved one.
    const auto before = m_saved, edited = m_lineup;
    _load(enrolled());
    const bool isNew = before != m_saved;
    if (!isNew) m_lineup = edited;
    // With unchanged teams the order tab is left alone, so that the places already given there
    // aren't lost.
    if (isNew || !m_orders) _changeTab(false);
}

void PvpHeroTeamFrame::_closeClickEvt(D_Control*) { m_orders ? _changeTab(false) : Close(false); }

void PvpHeroTeamFrame::_changeTab(bool orders) {
    constexpr int Edit = 34529, Order = 34482;
    m_orders = orders;
    Visible({{"SettingCanvas", !orders},
             {Save, !attacks()},
             {Attack, attacks()},
             {"#BtnLeftRotate", !orders},
             {"#BtnRightRotate", !orders},
             {"OrderCanvas", orders}});
    TextId("#Name", orders ? Order : Edit);
    orders ? _order() : _edit();
    m_takesOrder = orders;
    for (int team = 0; team < Teams; ++team) {
        _orderOf(team)->SetTouchEnable(orders);
        // Back on the editing tab, the plates may still be moving or glowing from the ordering.
        // They are stopped, put back at their height and numbered 1 to 3 again.
        if (orders) continue;
        _orderOf(team)->stopAllActions();
        _stopUIEffect(_orderOf(team)->Get("LabelOrder"));
        _orderOf(team)->setPositionY(m_plateY);
        _orderOf(team)->Text("LabelOrder", "%d", team + 1);
    }
}

// A player who isn't enrolled in this session yet can enrol with unchanged teams.
void PvpHeroTeamFrame::_hasChanged() { Enable(Save, m_lineup != m_saved || m_session != info().session); }

void PvpHeroTeamFrame::ResetHeroTeam() {
    if (!m_isRotating) TeamWheelFrame::ResetHeroTeam();
}

// Without three places all stays as it was.
void PvpHeroTeamFrame::_keepOrder() {
    constexpr int NotAll = 174104;
    // The copy is needed because teams swap places. With places {2, 0, 1} the first team goes to
    // the third place, the second to the first and the third to the second; without the copy a
    // team would be overwritten before it had moved.
    const auto before = m_lineup;
    if (!Refuse(!_isOrdered(), NotAll))
        for (size_t team = 0; team < before.size(); ++team) m_lineup[size_t(m_places[team])] = before[team];
    _changeTab(false);
}

void PvpHeroTeamFrame::_commit() {
    constexpr int EmptyTeam = 34483;
    // the enrolment may end while the player chooses
    if (Refuse(!isOpen() && !enrols(m_session), Phrase::NotOpenNow) || Refuse(_hasEmptyTeam(), EmptyTeam)) return;
    MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP request{};
    // Empty cells, which hold 0, are left out. Cells and teams are sent counting from 1: a hero in
    // cell 0 of team 2 goes out as place 1 of team 3.
    for (u8 team = 0; team < Teams; ++team)
        for (u8 cell = 0; cell < Cells; ++cell)
            if (const u8 hero = m_lineup[team][cell]) request.heroes({hero, u8(cell + 1), u8(team + 1)});
    // An attack needs neither operation nor session, so it leaves before they are set.
    if (attacks()) return season()->AttackPvp(request);
    request.operation = PvpApply_Enrol;
    request.session = u8(m_session);
    RequestPvpApply(&request);
}
