/*
 * Keeps the state of the alliances' season battle and turns the player's teams into requests.
 * Attack teams are read from and saved on the device, while the defence shown is taken from the
 * server's messages. AttackNGBPlayer aims at the building last received by Server_RespNGBLinrUp,
 * and blocks further attacks through the attack mode until Server_RespNGBBuildInfo answers. All
 * state lies in s_season, which is emptied at login.
 */
#include "Classes/Logic/HolyFire/Player_NGB.h"

#include "Classes/Logic/Arena/HeroTeams.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"

constexpr int Pending_Building = 29;
constexpr int Saved = 34442, BadLineup = 34309;

static struct {
    MSG_RESP_NGB_SEASON_INFO info{};
    MSG_RESP_NGB_LINE_UP building{};
    Best3Teams teams{}, defence{};
    bool hasTeams = false;  // they were read
    std::map<int, bool> focus;
} s_season;

static const AtLogin s_clear([] { s_season = {}; });

const MSG_RESP_NGB_SEASON_INFO& Player_NGB::GetNGBInfo() const { return s_season.info; }
const MSG_RESP_NGB_LINE_UP& Player_NGB::GetNGBBuilding() const { return s_season.building; }
const Best3Teams& Player_NGB::GetNGBLineup() const { return s_season.teams; }
const Best3Teams& Player_NGB::GetNGBDefence() const { return s_season.defence; }

bool Player_NGB::CityIsFocus(int building) const {
    const auto found = s_season.focus.find(building);
    return found != s_season.focus.end() && found->second;
}

void Player_NGB::SetCityFocus() {
    const int building = s_season.building.building;
    // A building without an entry gets one that is false, so the first call turns its mark on and
    // the second turns it off.
    bool& isFocus = s_season.focus[building];
    isFocus = !isFocus;
    RequestNGBFocus(building, isFocus);
}

// ---- his teams

static bool hasEmpty(const Best3Teams& teams) { return std::ranges::count(teams, 0, &Best3Lineup::count); }

bool Player_NGB::ReadNGBLineup() {
    s_season.teams = {};
    s_season.hasTeams = UserLocalData::s_pInstance->LoadUserLocalData(ULD_NGB);
    if (s_season.hasTeams) s_season.teams = ReadTeams(ULD_NGB, MostHeroes);
    return s_season.hasTeams;
}

bool Player_NGB::SetNGBLineup(Best3Teams teams, bool saves) {
    // The teams are a copy, so the caller's own stay as they are when MakeTeamsValid changes
    // something and the lineup is refused.
    if (MakeTeamsValid(teams, MostHeroes)) return false;
    s_season.teams = teams;
    if (saves) SaveTeams(ULD_NGB, teams);
    return true;
}

// Who defends attacks as well, until he is told otherwise.
bool Player_NGB::SetNGBDefence(Best3Teams teams) {
    // Stricter than for attacks: each of the three teams needs at least one hero.
    if (MakeTeamsValid(teams, MostHeroes) || hasEmpty(teams)) return false;
    MSG_REQUEST_NGB_UPDATE_LINE_UP request{};
    for (u8 team = 0; team < teams.size(); ++team)
        for (u8 i = 0; i < teams[team].count; ++i)
            request.places[request.count++] = {teams[team].heroes[i].id, teams[team].heroes[i].cell, u8(team + 1)};
    RequestNGBDefenseInfo(request);
    // The saved attack teams are read first, which replaces those in memory. If even one of them
    // is empty, the defence takes the place of all three.
    if (ReadNGBLineup(); hasEmpty(s_season.teams)) SetNGBLineup(teams, true);
    return true;
}

void Player_NGB::AttackNGBPlayer(const int* places) {
    auto* attack = my<Player_Attack>();
    if (attack->GetAttackMode()) return;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = Battle_Season;
    MakeTeamsValid(s_season.teams, MostHeroes);
    Best3Teams ordered{};
    // The array must name each place from 0 to 2 once. With places {2, 0, 1} the first team moves
    // to index 2 and is sent as team 3; a place above 2 makes at() throw.
    for (size_t team = 0; team < ordered.size(); ++team) ordered.at(size_t(places[team])) = s_season.teams[team];
    MSG_REQUEST_NGB_ATTACK_BUILDING request{};
    request.building = s_season.building.building;
    for (u8 team = 0; team < ordered.size(); ++team)
        for (u8 i = 0; i < ordered[team].count; ++i)
            request.places[request.count++] = {ordered[team].heroes[i].id, ordered[team].heroes[i].cell, u8(team + 1)};
    RequestNGBAttack(request);
    attack->SetAttackMode(Pending_Building);
}

// ---- the server's word

template <class Defenders>
static void takeDefence(const Defenders& defenders) {
    s_season.defence = {};
    for (const NGBDefender& defender : defenders) {
        // Checked before the subtraction, since a team of 0 would give an index far outside the
        // array.
        if (defender.team < 1 || defender.team > s_season.defence.size()) continue;
        Best3Lineup& team = s_season.defence[defender.team - 1u];
        if (team.count == Player_NGB::MostHeroes) continue;
        Best3Hero& entry = team.heroes[team.count++];
        entry.id = defender.hero;
        entry.cell = defender.cell;
    }
}

void Player_NGB::Server_RespNGBInfo(const MSG_RESP_NGB_SEASON_INFO* message) {
    s_season.info = *message;
    takeDefence(message->defenders());
}

void Player_NGB::Server_RespNGBUpdateLineInfo(const MSG_RESP_NGB_UPDATE_LINE_UP* message) {
    constexpr std::array<u8, 4> KeepsFormer = {1, 2, 4, 6};
    ShowMsg(message->result ? BadLineup : Saved);
    // With these results the defence shown stays as it was. With others, even some that report a
    // bad lineup, the message's defenders replace it.
    if (std::ranges::count(KeepsFormer, message->result)) return;
    takeDefence(message->defenders());
    Best3TeamFrame::m_pThis->Refresh();
}

void Player_NGB::Server_RespNGBLinrUp(const MSG_RESP_NGB_LINE_UP* message) {
    s_season.building = *message;
    Best3TeamFrame::m_pThis->Show(Best3Tab_City, nullptr, 0);
}

void Player_NGB::Server_RespNGBBuildInfo(const MSG_RESP_NGB_ATTACK_BUILDING* message) {
    // Released before the result is looked at; otherwise a refused attack would block all later
    // ones.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    ToastFor(message->result, {{1, 190146}, {2, 190144}, {3, 190145}, {6, 121007}, {7, BadLineup}});
    if (message->result) return;
    // Takes off one attack, but stops at 0: 3 becomes 2, and 0 stays 0.
    s_season.info.attacks -= s_season.info.attacks > 0;
    GetDungePlayer()->Server_RespNGBBattle(message);
}
