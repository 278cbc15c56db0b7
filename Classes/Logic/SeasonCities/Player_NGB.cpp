/*
 * Keeps the state of the season battle in one static record and turns the player's actions into
 * requests. The answers arrive in the Server_Resp methods, which store what must last and then
 * notify listeners or refresh a frame. The season's own record is asked for again whenever its
 * countdown runs out. Attacking teams come from local data, while the defence is taken from the
 * server's answers. An attack goes to the building of the last line-up message, and the attack
 * mode of Player_Attack blocks a second one until the answer is in.
 */
#include "Classes/Logic/SeasonCities/Player_NGB.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_NGB.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Arena/HeroTeams.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/SeasonCities/NGBCityMapFrame.h"

// The attack mode between the request for a battle and its answer. It must differ from
// Pending_City, which AttackNGBPlayer lets pass.
constexpr int Pending_Building = 29;

static struct {
    MSG_RESP_NGB_SEASON_INFO info{};
    MSG_RESP_NGB_LINE_UP building{};
    Best3Teams teams{}, defence{};
    std::map<int, bool> focus, fallen;  // by building, in the city that the player has entered
    bool opensCity = false;             // true: the player has tapped on the city
    std::map<i64, std::vector<MSG_BATTLE_HERO_INFO>> others;
} s_season;

static const AtLogin s_clear([] { s_season = {}; });

// Not too often: of a silent connection only a limited number of requests is kept, and without them it can't be
// resumed.
static const EachSecond s_update([](float) {
    constexpr i32 Patience = 10;
    MSG_RESP_NGB_SEASON_INFO& info = s_season.info;
    info.secondsLeft -= info.secondsLeft > 0;
    if (info.alliance < 1) return;
    // A countdown of 0 or less gives 0 and so asks in this very second; 3 becomes 2, then 1, and
    // asks in the third.
    info.untilRefresh = std::max(info.untilRefresh, 1) - 1;
    if (info.untilRefresh) return;
    // The answer replaces the whole record, this countdown included. Until it comes, the request
    // is repeated every 10 seconds.
    info.untilRefresh = Patience;
    RequestNGBInfo();
});

const MSG_RESP_NGB_SEASON_INFO& Player_NGB::GetNGBInfo() const { return s_season.info; }
const MSG_RESP_NGB_LINE_UP& Player_NGB::GetNGBBuilding() const { return s_season.building; }
const Best3Teams& Player_NGB::GetNGBLineup() const { return s_season.teams; }
const Best3Teams& Player_NGB::GetNGBDefence() const { return s_season.defence; }

bool Player_NGB::CityIsFocus(int building) const { return ValueOf(s_season.focus, building); }
bool Player_NGB::CheckNGBMapBuild(int building) const { return ValueOf(s_season.fallen, building); }
bool Player_NGB::HasNGBEntry() const { return s_season.info.isOpen && s_season.info.phase == NGB_Fight; }

void Player_NGB::EnterNGBCity(E_NGBSide side, int city) {
    if (my<Player_Attack>()->GetAttackMode()) return;  // the next answer may be about another city
    // Only this path sets the flag, so an answer to a mere refresh of the map doesn't open it.
    s_season.opensCity = true;
    RequestNGBEnterCity(side == NGB_Own ? s_season.info.alliance : s_season.info.opponent, city);
}

void Player_NGB::SetCityFocus() {
    const int building = s_season.building.building;
    // A building without an entry starts as unmarked, so the first call marks it. The change shows
    // before the server has agreed; the next answer about a city overwrites it.
    bool& isFocus = s_season.focus[building];
    isFocus = !isFocus;
    RequestNGBFocus(building, isFocus);
}

// ---- the player's teams

static int emptyOf(const Best3Teams& teams) { return int(std::ranges::count(teams, 0, &Best3Lineup::count)); }
int Player_NGB::GetNGBEmptyLineup() const { return emptyOf(s_season.teams); }

void Player_NGB::ReadNGBLineup() {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_NGB);
    s_season.teams = ReadTeams(ULD_NGB, MostHeroes);
}

// On refusal the former teams stay. Without saves the teams last only until ReadNGBLineup replaces
// them with the stored ones.
bool Player_NGB::SetNGBLineup(Best3Teams teams, bool saves) {
    if (MakeTeamsValid(teams, MostHeroes)) return false;
    s_season.teams = teams;
    if (saves) SaveTeams(ULD_NGB, teams);
    return true;
}

// Teams are numbered from 1 in the requests: index 0 goes out as team 1, and takeDefence subtracts
// the 1 again.
template <class Request>
static void place(Request& request, const Best3Teams& teams) {
    for (u8 team = 0; team < teams.size(); ++team)
        for (u8 i = 0; i < teams[team].count; ++i)
            request.heroes({teams[team].heroes[i].id, teams[team].heroes[i].cell, u8(team + 1)});
}

// If the player has no attacking teams yet, the defending teams attack, too.
bool Player_NGB::SetNGBDefence(Best3Teams teams) {
    // Stricter than SetNGBLineup: a single empty team is enough to refuse the defence.
    if (MakeTeamsValid(teams, MostHeroes) || emptyOf(teams)) return false;
    MSG_REQUEST_NGB_UPDATE_LINE_UP request{};
    place(request, teams);
    RequestNGBDefenseInfo(request);
    // The stored teams are read first, so an unsaved trial line-up doesn't count. One empty team
    // among them, say 6, 6 and 0 heroes, makes the defence replace and overwrite all of them.
    ReadNGBLineup();
    if (emptyOf(s_season.teams)) SetNGBLineup(teams, true);
    return true;
}

// The map asks for its city again and again. Such a request must not block an attack.
void Player_NGB::AttackNGBPlayer(const int* places) {
    auto* attack = my<Player_Attack>();
    if (attack->GetAttackMode() && attack->GetAttackMode() != Pending_City) return;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = Battle_Season;
    MakeTeamsValid(s_season.teams, MostHeroes);
    Best3Teams ordered{};
    // Places count from 0 and must all differ, or one team overwrites another. With places 2, 0, 1
    // the first team goes to index 2 and is sent as team 3, while the second is sent as team 1. A
    // number out of range, even a negative one, throws in at().
    for (size_t team = 0; team < ordered.size(); ++team) ordered.at(size_t(places[team])) = s_season.teams[team];
    MSG_REQUEST_NGB_ATTACK_BUILDING request{};
    request.building = s_season.building.building;
    place(request, ordered);
    RequestNGBAttack(request);
    // From here on further attacks are turned away, until Server_RespNGBBuildInfo resets the mode.
    attack->SetAttackMode(Pending_Building);
}

// ---- messages of the server

template <class Defenders>
static void takeDefence(const Defenders& defenders) {
    s_season.defence = {};
    for (const NGBDefender& defender : defenders) {
        // Team 0 would wrap around in the subtraction below, and a number above the size would
        // index past the end.
        if (defender.team < 1 || defender.team > s_season.defence.size()) continue;
        Best3Lineup& team = s_season.defence[defender.team - 1u];
        // A seventh hero of a team is dropped; the others keep the order in which they were sent.
        if (team.count == Player_NGB::MostHeroes) continue;
        Best3Hero& entry = team.heroes[team.count++];
        entry.id = defender.hero;
        entry.cell = defender.cell;
    }
}

void Player_NGB::Server_RespNGBInfo(const MSG_RESP_NGB_SEASON_INFO* message) {
    // The defence is rebuilt from the same message before the notification, so listeners find both
    // up to date.
    s_season.info = *message;
    takeDefence(message->defenders());
    NC::Notify(NGBChanged);
}

void Player_NGB::Server_RespMemberInfo(const MSG_RESP_NGB_MEMBER_INFO* message) { NC::Notify(NGBMembersCame, message); }
void Player_NGB::Server_RespNGBReport(const MSG_RESP_NGB_REPORT* message) { NC::Notify(NGBReportCame, message); }
void Player_NGB::Server_RespReportDetail(const MSG_RESP_NGB_REPORT_DETAIL* message) {
    NC::Notify(NGBDeedsCame, message);
}
void Player_NGB::Server_RespNGBBattleField(const MSG_RESP_NGB_ENTER_BATTLEFIELD* message) {
    NC::Notify(NGBFieldCame, message);
}

void Player_NGB::Server_RespNGBBuyCount(const MSG_RESP_NGB_ATTACK_NUM_BUY* message) {
    // The message brings totals, not differences: they replace the old counts.
    s_season.info.attacks = message->attacks;
    s_season.info.purchases = message->purchases;
    NC::Notify(NGBChanged);
}

void Player_NGB::Server_RespNGBAttExchange(const MSG_RESP_NGB_ATTACK_NUM_EXCHANGE* message) {
    s_season.info.attacks = message->attacks;
    NC::Notify(NGBChanged);
}

// The map stays closed if the player has left it meanwhile.
void Player_NGB::Server_RespNGBEnterCity(const MSG_RESP_NGB_ENTER_CITY* message) {
    // Only the wait for a city ends here. If an attack is pending, its mode must survive this
    // answer.
    if (my<Player_Attack>()->GetAttackMode() == Pending_City) my<Player_Attack>()->SetAttackMode(Pending_None);
    // Both maps describe one city only; entries of the former one would otherwise remain.
    s_season.focus.clear();
    s_season.fallen.clear();
    for (const NGBBuildingInfo building : message->buildings()) {
        const T_NGBBuildInfo* info = StaticDB::GetNGBBuildInfo(building.building);
        if (!info) continue;
        s_season.focus[building.building] = building.isMarked;
        // Damage counts up to the hit points: of 500, a damage of 499 leaves the building standing
        // and 500 fells it.
        s_season.fallen[building.building] = building.damage >= info->BuildingHP;
    }
    // The exchange comes first, so the flag is used up even if the battlefield is closed, and a
    // later refresh can't open the map.
    if (std::exchange(s_season.opensCity, false) && NGBBattlefieldFrame::m_pThis->IsShow())
        NGBCityMapFrame::m_pThis->Show(message->city, message->alliance == s_season.info.alliance);
    NGBCityMapFrame::m_pThis->RefreshMain(*message);
}

void Player_NGB::Server_RespNGBBattleLineInfo(const MSG_RESP_NGB_BATTLE_LINE_INFO* message) {
    std::vector<MSG_BATTLE_HERO_INFO>& heroes = s_season.others[message->user];
    // Long line-ups come in parts, which are appended as they arrive. Of three parts, the first
    // empties the old list, the second adds to it and the third also notifies; a single part does
    // all of this at once.
    if (message->part == 1) heroes.clear();
    for (const MSG_BATTLE_HERO_INFO& hero : message->heroes()) heroes.push_back(hero);
    if (message->part == message->parts) NC::Notify(NGBTeamsCame);
}

// While parts are still arriving the list is found but incomplete; it is whole when NGBTeamsCame
// is sent.
const std::vector<MSG_BATTLE_HERO_INFO>* Player_NGB::GetVecNGBBattleLineInfo(i64 user) const {
    return Find(s_season.others, user);
}

void Player_NGB::Server_RespNGBUpdateLineInfo(const MSG_RESP_NGB_UPDATE_LINE_UP* message) {
    // With these results the stored defence stays. With another one, such as 3 or 5, the text
    // still reports a failure, but the defenders in the message are taken over.
    constexpr std::array<u8, 4> KeepsFormer = {1, 2, 4, 6};
    ShowMsg(message->result ? Phrase::CantFight : Phrase::LineUpSaved);
    if (std::ranges::count(KeepsFormer, message->result)) return;
    takeDefence(message->defenders());
    s_season.info.defenderCount = message->count;
    Best3TeamFrame::m_pThis->Refresh();
}

void Player_NGB::Server_RespNGBLinrUp(const MSG_RESP_NGB_LINE_UP* message) {
    // Stored even if the map is closed, as SetCityFocus and AttackNGBPlayer take their target from
    // here.
    s_season.building = *message;
    if (NGBCityMapFrame::m_pThis->IsShow()) Best3TeamFrame::m_pThis->Show(Best3Tab_City, nullptr, 0);
}

// The battle is already decided: a player who has left meanwhile isn't called back to watch.
void Player_NGB::Server_RespNGBBuildInfo(const MSG_RESP_NGB_ATTACK_BUILDING* message) {
    // Must come before the return for failures, or a refused attack would block the next ones.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    ToastFor(message->result,
             {{1, 190146}, {2, 190144}, {3, 190145}, {6, Phrase::MailboxFull}, {7, Phrase::CantFight}});
    if (message->result) return;
    // Counted down here because the season's record may not be renewed for a while; the comparison
    // keeps 0 from going below zero.
    s_season.info.attacks -= s_season.info.attacks > 0;
    NC::Notify(NGBChanged);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state == State_HomeCity || state == State_AllianceDomain) GetDungePlayer()->Server_RespNGBBattle(message);
}
