/*
 * Keeps the player's standard line-up and, for the sand table, the team dungeon and the uncharted
 * home, three saved alternatives with a selected number from 1. Alternatives are read from local
 * storage on first use through _loaded, cleared of unusable heroes, then matched with the server's
 * line-up or, for the dungeon, with a stored index. A change of the sand table's team goes to the
 * server and waits in m_pending; answers are paired with changes in the order of sending.
 * InitHeroTeam has to run before the sand table's alternatives are loaded, since these are
 * compared with m_standard.
 */
#include "Classes/Logic/Hero/CHeroTeamMgr.h"

#include <numeric>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "localdata/UserLocalData.h"

// Holds Positions zeros, 0 being an empty place. The parentheses matter: braces would make a list
// of one number.
static const CHeroTeamMgr::Team kNobody(CHeroTeamMgr::Positions);

static E_UserLocalDataType storedAs(EType_Team kind) {
    return kind == Team_SandTableHome ? ULD_SAND_TABLE_TEAM
           : kind == Team_Dungeon     ? ULD_TEAM_DUNGEON
                                      : ULD_UNCHARTED_TEAM;
}

// Alternatives are numbered from 1, while vectors and local storage count from 0; 0 stands for no
// choice.
static bool isNumber(int number) { return number >= 1 && number <= 3; }

void CHeroTeamMgr::Clear() {
    m_standard.clear();
    m_saved.clear();
    // A new object rather than an emptied one, so whoever still shares the old line-up keeps its
    // contents.
    m_uncharted = std::make_shared<MSG_RESP_UNCHARTED_SYNC_LINEUP>();
    ClearReqUpdateTeamWays();
}

void CHeroTeamMgr::InitHeroTeam() {
    m_standard = kNobody;
    for (auto [id, hero] : GetMainPlayer()->GetHeroList()) {
        const size_t position = hero->GetHeroTeamPosId();
        // Only team 1 is the standard line-up: teamSlot 3 gives team (3 - 1) / 20 + 1 = 1 and
        // position 2. If two heroes claim one place, the first in the list keeps it.
        if (hero->GetHeroTeamId() == 1 && position < Positions && !m_standard[position]) m_standard[position] = id;
    }
}

// ---- the saved alternatives

CHeroTeamMgr::Saved& CHeroTeamMgr::_loaded(EType_Team kind) {
    // No teams means not loaded yet, because _loadTeams leaves three. Teams set through UpdateTeam
    // count as loaded too.
    if (m_saved[kind].teams.empty()) _loadTeams(kind);
    return m_saved[kind];
}

CHeroTeamMgr::Team* CHeroTeamMgr::_team(EType_Team kind, int number) {
    std::vector<Team>& teams = _loaded(kind).teams;
    // The pointer leads into m_saved, so it mustn't be kept once the alternatives are loaded or
    // assigned again.
    return number >= 1 && number <= static_cast<int>(teams.size()) ? &teams[number - 1] : nullptr;
}

// Removes heroes who are gone, and those who never fight.
static void kickoutInvalidHero(CHeroTeamMgr::Team& team) {
    for (int& id : team) {
        const Hero* hero = GetMainPlayer()->GetHeroById(id);
        if (!hero || !hero->info || hero->info->UnFight) id = 0;
    }
}

void CHeroTeamMgr::_loadTeams(EType_Team kind) {
    UserLocalData* local = UserLocalData::s_pInstance;
    local->LoadUserLocalData(storedAs(kind));
    Saved& saved = m_saved[kind] = {};
    for (int i = 0; i < 3; ++i) {
        const LocalData_Lineup* stored = local->GetLocalLineup(storedAs(kind), i);
        // A stored line-up of another length is dropped whole, so that each team has exactly
        // Positions places.
        Team& team =
            saved.teams.emplace_back(stored && stored->heroIds.size() == Positions ? stored->heroIds : kNobody);
        kickoutInvalidHero(team);
    }
    // Selecting comes last because it compares complete, cleaned teams. After Clear m_standard has
    // no places at all, hence kNobody with its full length.
    if (kind == Team_SandTableHome) _chooseActive(saved, GetEnableHeroTeamId() ? m_standard : kNobody);
    if (kind == Team_UnchartedHome) _chooseActive(saved, _currentUncharted());
    if (kind == Team_Dungeon) _chooseUsable(saved);
}

// Selects the alternative that the server uses; if there is none, the server's line-up replaces the first one.
void CHeroTeamMgr::_chooseActive(Saved& saved, const Team& current) {
    // Heroes and places must both agree. A match at index 1 selects number 2; without a match the
    // first alternative is replaced in memory, and local storage keeps it until the next _save.
    const auto same = std::ranges::find(saved.teams, current);
    if (same == saved.teams.end()) saved.teams.front() = current;
    saved.active = same == saved.teams.end() ? 1 : same - saved.teams.begin() + 1;
}

void CHeroTeamMgr::_chooseUsable(Saved& saved) {
    saved.active = UserLocalData::s_pInstance->GetTeamDungeonIndex() + 1;
    const auto usable = [this](const Team& team) { return !IsTeamEmpty(team); };
    // The stored choice holds only while that team has an available hero. With index 1 stored,
    // active is 2; if only the third team has available heroes it becomes 3, and if none has, 0.
    if (isNumber(saved.active) && usable(saved.teams[saved.active - 1])) return;
    const auto first = std::ranges::find_if(saved.teams, usable);
    saved.active = first == saved.teams.end() ? 0 : first - saved.teams.begin() + 1;
}

CHeroTeamMgr::Team CHeroTeamMgr::_currentUncharted() const {
    Team team = kNobody;
    for (const UnchartedHero& entry : m_uncharted->heroes())
        if (entry.hero > 0 && entry.position >= 1 && entry.position <= Positions) team[entry.position - 1] = entry.hero;
    return team;
}

bool CHeroTeamMgr::_save(EType_Team kind) {
    std::vector<LocalData_Lineup> lineups;
    // Reads m_saved without loading: a kind that was never loaded has no teams, so nothing is
    // written and the result is false.
    for (const Team& team : m_saved[kind].teams) {
        LocalData_Lineup& lineup = lineups.emplace_back();
        lineup.heroIds = team;
        std::iota(lineup.positions.begin(), lineup.positions.end(), 0);
    }
    if (lineups.empty()) return false;
    UserLocalData::s_pInstance->UpdateLocalLineup(storedAs(kind), lineups);
    UserLocalData::s_pInstance->FlushData(storedAs(kind));
    if (kind == Team_Dungeon) TeamDungeonFrame::m_pThis->ReflashHeroMarkInfo();
    return true;
}

// ---- reading

int CHeroTeamMgr::GetEnableHeroTeamId() const {
    // There is a single standard team, so the result is 1 or 0. Ids of heroes the player no longer
    // has don't count.
    return std::ranges::any_of(m_standard, [](int id) { return id && GetMainPlayer()->GetHeroById(id); });
}

// The last choice counts even before the server has confirmed it.
int CHeroTeamMgr::GetEnableTeamId(EType_Team kind) {
    if (kind == Team_Standard) return GetEnableHeroTeamId();
    if (kind > Team_UnchartedHome) return 0;
    if (kind == Team_SandTableHome && !m_pending.empty()) return m_pending.back().number;
    int& active = _loaded(kind).active;
    // The correction is stored: the 0 that _chooseUsable leaves when no dungeon team is usable
    // turns into 1 here.
    return active = isNumber(active) ? active : 1;
}

const CHeroTeamMgr::Team* CHeroTeamMgr::GetUnchartedHeroTeam(int number) {
    Team* team = _team(Team_UnchartedHome, number);
    // Heroes may have gone since loading, so the team is checked again at each call.
    if (team) kickoutInvalidHero(*team);
    return team;
}

bool CHeroTeamMgr::IsHeroInTeam(EType_Team kind, Hero* hero) {
    const auto saved = [&](EType_Team kind) {
        return std::ranges::any_of(_loaded(kind).teams,
                                   [&](const Team& team) { return std::ranges::count(team, hero->id); });
    };
    switch (kind) {
        case Team_Standard:
            return hero->teamSlot;
        case Team_SandTableHome:
        case Team_Dungeon:
            return saved(kind);
        case Team_Championship:
            return Player_HeroChampionship::m_pThis->IsHeroInTeam(hero->id);
        case Team_Any:
            // The uncharted home's teams don't count for Team_Any, and asking for them directly
            // gives false.
            return IsHeroInTeam(Team_Standard, hero) || saved(Team_SandTableHome) || saved(Team_Dungeon) ||
                   IsHeroInTeam(Team_Championship, hero) || Player_GVG::m_pThis->IsHeroInTeam(hero->id);
        default:
            return false;
    }
}

static bool isAvailable(int id) {
    const Hero* hero = id > 0 ? GetMainPlayer()->GetHeroById(id) : nullptr;
    // A team made up only of stationed heroes therefore counts as empty.
    return hero && hero->siteType != Site_Stationed;
}

bool CHeroTeamMgr::IsTeamEmpty(const Team& team) const { return std::ranges::none_of(team, isAvailable); }

bool CHeroTeamMgr::IsUNCHomeTeamEmpty() {
    const Team* team = GetUnchartedHeroTeam(_loaded(Team_UnchartedHome).active);
    return !team || IsTeamEmpty(*team);
}

// ---- changing

void CHeroTeamMgr::UpdateTeam(EType_Team kind, const Team* teams, bool save) {
    if (kind < Team_SandTableHome || kind > Team_UnchartedHome || !teams) return;
    Saved& saved = m_saved[kind];
    // The caller must pass three teams. The selected number stays as it was.
    saved.teams.assign(teams, teams + 3);
    for (Team& team : saved.teams) team.resize(Positions);
    if (save) _save(kind);
}

void CHeroTeamMgr::SendHomeTeam(int number, EReqWay_UpdateTeam way) {
    MSG_REQUEST_SETHEROLINEUP message{};
    message.number = 1;
    constexpr u8 MostHeroes = 6;
    std::set<u16> marks;
    // The number must be from 1 to 3, as _team gives nullptr for others.
    const Team& team = *_team(Team_SandTableHome, number);
    for (size_t place = 0; place < team.size() && message.count < MostHeroes; ++place) {
        const Hero* hero = GetMainPlayer()->GetHeroById(team[place]);
        if (!hero) continue;
        // At a second hero with the same Mark the whole change is given up, before anything is
        // queued or sent.
        if (!marks.insert(hero->info->Mark).second) return;
        message.heroes({u8(team[place]), u8(place), 0});
    }
    // Each request needs exactly one entry, since each answer takes one from the front.
    m_pending.push_back({way, number});
    RequestSetHeroLineup(&message);
}

void CHeroTeamMgr::SetTeamDungeonTeam(int number) {
    if (!isNumber(number)) return;
    // Works before the teams are loaded too: number 3 is stored as index 2, which _chooseUsable
    // later turns back into 3.
    m_saved[Team_Dungeon].active = number;
    UserLocalData::s_pInstance->SetTeamDungeonIndex(number - 1);
    UserLocalData::s_pInstance->FlushData(ULD_TEAM_DUNGEON);
    TeamDungeonFrame::m_pThis->RefreshHeroTeamNum();
}

// A change left in m_pending would block RequestActiveHeroTeam and be paired with the answer to a
// later request.
static const AtResume s_resume(1526, [] { CHeroTeamMgr::m_pThis->ClearReqUpdateTeamWays(); });  // answers are lost

void CHeroTeamMgr::SetUNCHomeTeamActive(int number) {
    if (isNumber(number)) _loaded(Team_UnchartedHome).active = number;
}

void CHeroTeamMgr::RequestActiveHeroTeam(int number, EReqWay_UpdateTeam way) {
    if (!isNumber(number) || !m_pending.empty() || GetEnableTeamId(Team_SandTableHome) == number) return;
    SendHomeTeam(number, way);
}

void CHeroTeamMgr::RequestActiveUNCTeam(int number) {
    if (!isNumber(number) || GetEnableTeamId(Team_UnchartedHome) == number) return;
    // Only available heroes are compared, so a stationed one with the same Mark doesn't prevent
    // the choice.
    std::set<u16> marks;
    for (int id : *GetUnchartedHeroTeam(number))
        if (isAvailable(id) && !marks.insert(GetMainPlayer()->GetHeroById(id)->info->Mark).second) return;
    SetUNCHomeTeamActive(number);
}

// Overwrites the alternative with the server's line-up, and selects it.
void CHeroTeamMgr::_setSTHomeTeamActive(int number) {
    if (!isNumber(number)) return;
    *_team(Team_SandTableHome, number) = GetEnableHeroTeamId() ? m_standard : kNobody;
    m_saved[Team_SandTableHome].active = number;
}

void CHeroTeamMgr::Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP* message) {
    // Number 0 serves answers for which no change was waiting: they update the standard line-up
    // but select no alternative.
    Change change{UpdateTeam_Silent, 0};
    if (!m_pending.empty()) {
        change = m_pending.front();
        m_pending.pop_front();
    }
    const bool isLast = m_pending.empty();  // otherwise a later change is on its way
    if (message->result) {
        ShowMsg(34283);
        if (!isLast) return;
        // With nothing pending this is the last accepted choice. If 2 and then 3 were sent and
        // only 3 is refused, 2 is selected again and takes the server's line-up.
        _setSTHomeTeamActive(GetEnableTeamId(Team_SandTableHome));
        STMainFrame::m_pThis->RefreshHeroTeamNum();
        return HeroTeamFrame::m_pThis->RespMsgSetHeroLineup(message);
    }
    if (change.way == UpdateTeam_Toast) ShowMsg(34622);
    if (!GetHeroTeamInfo(message->number)) return;

    // All old places are cleared before new ones are set; the other way round, heroes who stay in
    // the team would lose theirs.
    for (int id : std::exchange(m_standard, kNobody))
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) hero->SetHeroTeamId(0, 0);
    for (const LineupHero& entry : message->heroes()) {
        // Places count from 0 here, as SendHomeTeam sends them, while the uncharted line-up counts
        // from 1.
        if (entry.position >= Positions) continue;
        if (Hero* hero = GetMainPlayer()->GetHeroById(entry.hero)) hero->SetHeroTeamId(message->number, entry.position);
        m_standard[entry.position] = entry.hero;
    }
    // Needed if the server refuses a later change.
    if (isNumber(change.number)) _loaded(Team_SandTableHome).active = change.number;
    if (!isLast) return;
    _setSTHomeTeamActive(change.number);
    HeroTeamFrame::m_pThis->RespMsgSetHeroLineup(message);
    GetPuzzlePlayer()->Server_RespSetHeroLineup(message);
    STMainFrame::m_pThis->RefreshHeroTeamNum();
}

// Copied into the shared object, so its other holders see the new line-up; the alternatives are
// compared with it when _loadTeams runs.
void CHeroTeamMgr::Server_RespUnchartedSycnLineup(MSG_RESP_UNCHARTED_SYNC_LINEUP* message) { *m_uncharted = *message; }

// ---- screens

void CHeroTeamMgr::GotoTeamSetting(EType_Team kind, FormBase* over) {
    HeroTeamFrame* frame = HeroTeamFrame::m_pThis;
    // The standard line-up and the sand table share one screen; kinds not named here open nothing.
    if (kind == Team_Standard || kind == Team_SandTableHome) frame->Show(0, over);
    if (kind == Team_Dungeon) frame->ShowTeamDungeonTeam(over);
    if (kind == Team_UnchartedHome) frame->ShowUnchartedTeam();
}

void CHeroTeamMgr::GotoTeamSettingWithHero(EType_Team kind, u16 hero, FormBase* over) {
    if (kind == Team_SandTableHome) HeroTeamFrame::m_pThis->Show(hero, over);
}

void CHeroTeamMgr::GotoHeroChampionshipEdit() {
    Player_HeroChampionship* championship = Player_HeroChampionship::m_pThis;
    // While the championship is closed, scene and game state stay as they are.
    if (!championship->IsHeroChampionshipOpen()) return;
    SceneManager::GetInstance()->GetTerritoryScene(championship->GetInfo().map);
    GameLogic::m_pThis->SetGameState(State_ChampionshipLineUp);
}
