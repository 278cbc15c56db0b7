// The player's line-ups in the War for the Forts: who is in them, where they stand and where they go.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Forts/TerritoryFormationFrame.h"
#include "Classes/UI/Forts/TerritoryFrame.h"

// Keeps the line-ups in step with the server and moves them from fort to fort. An answer is first
// written to the line-up's entry, then _buildLineupStatus derives the status, and only then do the
// map and _walkOn use it. A longer way is walked one fort at a time: each arrival makes _walkOn
// request the next leg, and each accepted leg shortens the path. Where an answer doesn't fit the
// local data, _askAgain fetches the line-up anew instead of guessing.
constexpr size_t MostDead = 250;

const TerritoryLineup* ConsortiaTerritoryMgr::GetTerritoryLineup(int lineup) const {
    // The cast turns a negative index into a huge one, so a single comparison rejects both ends.
    const bool isOne = size_t(lineup) < m_lineups.size() && m_lineups[size_t(lineup)].count;
    return isOne ? &m_lineups[size_t(lineup)] : nullptr;
}

bool ConsortiaTerritoryMgr::IsTerritoryLineupMoving(int lineup) const {
    const STATUS_TY_LINEUP status = GetLineupStatus(lineup);
    return GetTerritoryLineup(lineup) && (status == Lineup_Marching || status == Lineup_MarchingOn);
}
bool ConsortiaTerritoryMgr::IsTerritoryLineupFighting(int lineup) const {
    return GetTerritoryLineup(lineup) && GetLineupStatus(lineup) == Lineup_Fighting;
}
bool ConsortiaTerritoryMgr::IsHaveTyRallyQualification() const {
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    return alliance && alliance->Manages();
}

static void refreshMap(size_t lineup) {
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->RespTerritoryUpdateLineup(int(lineup));
}
static void refreshPath(size_t lineup) {
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->SyncUIReservePath(int(lineup));
}

// The checks run from strongest to weakest: no heroes or no fort, then a march, then a fort of
// another owner, then the mode, and last a fight at an own fort. A fort that isn't on the map
// counts as neither foreign nor fighting.
void ConsortiaTerritoryMgr::_buildLineupStatus(size_t index) {
    constexpr int MarchSound = 1053, FightSound = 1054;
    if (!m_hasLineups) return;
    const TerritoryLineup& lineup = m_lineups[index];
    // Copied, because status below refers to the same entry and is overwritten before the sounds
    // are chosen.
    const STATUS_TY_LINEUP before = m_status[index];
    const bool wasMarching = before == Lineup_Marching || before == Lineup_MarchingOn;
    STATUS_TY_LINEUP& status = m_status[index];
    const MsgTerritoryFort* fort = GetTerritoryFort(lineup.fort);
    if (!lineup.count || !lineup.fort) {
        status = Lineup_Idle;
    } else if (lineup.seconds) {
        // A further message during a march keeps the stored time and kind of march, and the sound
        // isn't played twice.
        if (wasMarching) return;
        status = lineup.mode ? Lineup_MarchingOn : Lineup_Marching;
        m_marches[index] = lineup.seconds;
    } else if (fort && fort->owner != GetConsortiaID()) {
        status = Lineup_Fighting;
    } else if (lineup.mode == 1) {
        status = Lineup_Placed;
    } else {
        status = fort && (fort->inBattle || fort->countdown) ? Lineup_Fighting : Lineup_Stationed;
    }
    const bool isMarching = status == Lineup_Marching || status == Lineup_MarchingOn;
    // Clears the rest of a march that has ended, so that GetTeamMoveTime gives 0.
    if (!isMarching) m_marches[index] = 0;
    if (!wasMarching && isMarching) AudioManager::m_pThis->PlayEffect(MarchSound);
    if (before == Lineup_Marching && status == Lineup_Fighting) AudioManager::m_pThis->PlayEffect(FightSound);
}

// Only indices 0 to 2 are requested; messages may also carry index 3.
void ConsortiaTerritoryMgr::_askAgain(int lineup) {
    if (lineup < TerritoryLineups) RequestTerritoryUpdateLineup(u8(lineup));
}

// ---- messages of the server

void ConsortiaTerritoryMgr::RespTerritoryLineUp(const MSG_RESP_TERRITORY_LINEUP* message) {
    m_hasLineups = message->isThere;
    // All entries are emptied first, because the message may leave line-ups out. The statuses stay
    // idle until _buildLineupStatus next runs for an entry.
    for (size_t i = 0; i < m_lineups.size(); ++i) {
        m_lineups[i] = {};
        m_lineups[i].index = u8(i);
        m_status[i] = Lineup_Idle;
    }
    for (const TerritoryLineup lineup : message->lineups())
        if (lineup.index < m_lineups.size()) m_lineups[lineup.index] = lineup;
    // The count comes from the message and is capped before it is used as a length: 300 copies 250
    // ids.
    m_dead.assign(message->dead.begin(), message->dead.begin() + std::min<size_t>(message->deadCount, MostDead));
}

void ConsortiaTerritoryMgr::RespTerritoryLineupPetinfo(const MSG_RESP_TERRITORY_LINEUP_PETINFO* message) {
    for (const TerritoryPetLineup pets : message->lineups())
        if (pets.index < m_pets.size()) m_pets[pets.index] = pets;
}

void ConsortiaTerritoryMgr::RespTerritorySetLineUp(const MSG_RESP_TERRITORY_SET_LINEUP* message) {
    enum { Done = 0, Changed = 5, Fallen = 6, Elsewhere = 7, Fights = 8 };
    constexpr int Fighting = 101024;
    if (m_world < World_OnMap || message->index >= m_lineups.size()) return;
    Refuse(message->result == Fights, Fighting);
    // Results 5 to 7 mean that the local line-up is out of date, so the server's state is fetched.
    if (message->result >= Changed && message->result <= Elsewhere) _askAgain(message->index);
    if (message->result == Done) {
        TerritoryLineup& lineup = m_lineups[message->index];
        const auto own = GetTyConsortiaByID(GetConsortiaID());
        // A line-up that stands nowhere starts in the alliance's own camp. Without a fort,
        // _buildLineupStatus would call it idle.
        if (!lineup.fort && own) lineup.fort = own->camp;
        // Only the heroes are replaced; fort, mode and seconds stay, so saving doesn't disturb the
        // line-up's place.
        lineup.count = message->count;
        lineup.heroes = message->heroes;
        _buildLineupStatus(message->index);
        ShowMsg(Phrase::LineUpSaved);
        refreshMap(message->index);
    }
    // Informed after a refusal too, since the screen has been waiting for this index.
    if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->RespTerritorySetLineUp(message->index);
}

void ConsortiaTerritoryMgr::RespTerritoryUpdateLineup(const MSG_RESP_TERRITORY_UPDATE_LINEUP* message) {
    const TerritoryLineup now = message->lineup;
    if (m_world < World_OnMap || now.index >= m_lineups.size()) return;
    // The old entry is kept, because the message doesn't name the fallen: they are the heroes
    // missing from the new one. With 11, 12, 13 before and 11, 13 now, hero 12 has fallen.
    const TerritoryLineup before = std::exchange(m_lineups[now.index], now);
    m_pets[now.index] = message->pets;
    for (size_t i = 0; i < before.size(); ++i) {
        const int hero = before.heroes[i].hero;
        const bool isLeft = std::any_of(now.heroes.begin(), now.heroes.begin() + now.size(),
                                        [=](const TerritoryPlace& place) { return place.hero == hero; });
        if (isLeft) continue;
        if (!IsDead(hero)) {
            // A full list gives up its last entry, so the newest loss is still recorded.
            if (m_dead.size() >= MostDead) m_dead.pop_back();
            m_dead.push_back(u8(hero));
        }
        if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->HeroFell(now.index, hero);
    }
    // Must come before _walkOn, which decides by the new status whether the line-up has arrived.
    _buildLineupStatus(now.index);
    refreshMap(now.index);
    _walkOn(now.index);
    if (_isPetChanged(now.index)) _syncLineup(now.index);
}

// ---- changes

static void write(TerritoryPlace& place, int hero, int cell) {
    place.hero = u8(hero);
    place.cell = u8(cell);
}

void ConsortiaTerritoryMgr::MyRequestTySetLineup(int lineup, const std::vector<std::pair<int, int>>& heroes) {
    constexpr int Nobody = 34283;
    if (heroes.empty() || !_isRunning()) return;
    MSG_REQUEST_TERRITORY_SET_LINEUP request{};
    request.alliance = GetConsortiaID();
    request.index = u8(lineup);
    // Fallen heroes are skipped and the rest move up without gaps, each with its own cell. Heroes
    // beyond the request's capacity are left out. If nobody remains, a message is shown and
    // nothing is sent.
    for (const auto& [hero, cell] : heroes)
        if (!IsDead(hero) && request.count < request.heroes.size()) write(request.heroes[request.count++], hero, cell);
    if (!Refuse(!request.count, Nobody)) RequestTerritorySetLineup(request);
}

// Heroes without a pet, and ids the player doesn't own, get no entry.
static std::map<int, int> petsOf(const TerritoryLineup& lineup) {  // by hero
    std::map<int, int> pets;
    for (size_t i = 0; i < lineup.size(); ++i)
        if (const Hero* hero = GetMainPlayer()->GetHeroById(lineup.heroes[i].hero); hero && hero->pet)
            pets[hero->id] = hero->pet->baseId;
    return pets;
}

// Compares the pets last reported by the server with those the heroes carry now. Both sides are
// maps by hero, so the order of the heroes doesn't matter.
bool ConsortiaTerritoryMgr::_isPetChanged(size_t index) const {
    std::map<int, int> known;
    for (size_t i = 0; i < std::min<size_t>(m_pets[index].count, m_pets[index].pets.size()); ++i)
        known[m_pets[index].pets[i].hero] = m_pets[index].pets[i].pet;
    return known != petsOf(m_lineups[index]);
}

// Sends the same heroes and cells again after a change of pets; the pets themselves aren't written
// into the request.
void ConsortiaTerritoryMgr::_syncLineup(size_t index) {
    const TerritoryLineup& lineup = m_lineups[index];
    if (!_isRunning() || !lineup.count) return;
    MSG_REQUEST_TERRITORY_SET_LINEUP request{};
    request.alliance = GetConsortiaID();
    request.index = u8(index);
    for (size_t i = 0; i < lineup.size(); ++i)
        write(request.heroes[request.count++], lineup.heroes[i].hero, lineup.heroes[i].cell);
    RequestTerritorySyncLineup(request);
}

// ---- marches

void ConsortiaTerritoryMgr::MyRequestTerritoryMove(int lineup, u8 target) {
    const TerritoryLineup* moved = GetTerritoryLineup(lineup);
    const MsgTerritoryFort* fort = GetTerritoryFort(target);
    if (!_isRunning() || !moved || !m_map.GetLine(moved->fort, target) || !IsNeighbourFortCanGoTo(target)) return;
    // Set only for an own fort under attack, and not when the path has exactly two entries. With
    // {3, 4} it is false; with no path or with {3, 4, 7} it depends on the fort.
    const bool reinforces = GetReservePath(lineup).size() != 2 && fort->inBattle && fort->owner == GetConsortiaID();
    RequestTerritoryMove(u8(lineup), target, reinforces);
}

void ConsortiaTerritoryMgr::RespTerritoryMove(const MSG_RESP_TERRITORY_MOVE* message) {
    constexpr u16 Seconds = 10;
    if (m_world < World_OnMap || message->index >= m_lineups.size()) return;
    TerritoryLineup& lineup = m_lineups[message->index];
    std::vector<u8>& path = m_paths[message->index];
    if (message->result) {
        path.clear();  // otherwise the line-up would try the same way again
        return _askAgain(message->index);
    }
    // No line between the forts means that the local position is out of date, so the march isn't
    // started here.
    if (!m_map.GetLine(lineup.fort, message->target)) return _askAgain(message->index);
    lineup.target = message->target;
    // A provisional time; any value above 0 makes _buildLineupStatus report a march.
    lineup.seconds = Seconds;
    _buildLineupStatus(message->index);
    // lineup.fort is still the fort being left. For a march from 3 to 4, {3, 4, 7} becomes {4, 7},
    // which fits again on arrival at 4. {3, 4} ends there and is cleared, as is a path that the
    // march doesn't follow.
    const bool follows = path.size() > 2 && path[0] == lineup.fort && path[1] == lineup.target;
    follows ? void(path.erase(path.begin())) : path.clear();
    refreshPath(message->index);
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->RespTerritoryMove(message->index);
}

// A line-up that has arrived goes on to the next fort of its way.
void ConsortiaTerritoryMgr::_walkOn(size_t index) {
    std::vector<u8>& path = m_paths[index];
    const STATUS_TY_LINEUP status = m_status[index];
    const bool isStationed = status == Lineup_Stationed || status == Lineup_Placed;
    const bool goesOn =
        isStationed && path.size() > 1 && path[0] == m_lineups[index].fort && IsNeighbourFortCanGoTo(path[1]);
    if (goesOn) MyRequestTerritoryMove(int(index), path[1]);
    // A march keeps its path, as the next leg is still to come. A fight, or an arrival from which
    // the way can't go on, ends it.
    if ((isStationed && !goesOn) || status == Lineup_Fighting) path.clear();
    refreshPath(index);
}

void ConsortiaTerritoryMgr::MyRequestTerritoryRally(u8 fort) {
    // Choosing the present rally fort again sends 0, which cancels it: with a rally at 5, fort 5
    // sends 0 and fort 6 sends 6.
    if (fort && _isRunning()) RequestTerritoryRally(fort == m_entered.rally ? 0 : fort);
}

void ConsortiaTerritoryMgr::RespTerritoryRally(const MSG_RESP_TERRITORY_RALLY* message) {
    if (m_world < World_OnMap || message->result || message->fort == m_entered.rally) return;
    // The old mark is taken away before the new one is set, so the map shows one at most. Fort 0
    // only takes away.
    const u8 before = std::exchange(m_entered.rally, message->fort);
    auto* map = TerritoryFrame::m_pThis.Shown();
    if (map && before) map->RespTerritoryRally(before, false);
    if (map && message->fort) map->RespTerritoryRally(message->fort, true);
}

// ---- fallen heroes

void ConsortiaTerritoryMgr::_revive() {
    m_dead.clear();
    if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->ReviveDeadHeros();
}

// A successful answer carries the full list of those still fallen and replaces the local one; a
// refusal leaves it alone.
void ConsortiaTerritoryMgr::Server_RespTerritoryRespawnHero(const MSG_RESP_TERRITORY_REBIRTHHERO* message) {
    if (!Refuse(message->result, Phrase::CantBeDone)) {
        m_dead.clear();
        for (u8 hero : message->dead()) m_dead.push_back(hero);
    }
    if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->RefreshHeroList();
}

// Only reports the outcome. The number of revivals is set by Server_RespTerritoryRespawnPInfo.
void ConsortiaTerritoryMgr::Server_RespTerritoryBuyRespawn(const MSG_RESP_TERRITORY_REBIRTHNUM_BUY* message) {
    ShowMsg(message->result ? Phrase::CantBeDone : Phrase::Exchanged);
}

void ConsortiaTerritoryMgr::Server_RespTerritoryRespawnPInfo(const MSG_RESP_TERRITORY_REBIRTHINFO* message) {
    m_entered.revivals = message->revivals;
    m_entered.nextRevival = message->nextRevival;
    if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->RefreshItemInfo();
}

void ConsortiaTerritoryMgr::RespTerritorySelfArmyStatus(const MSG_RESP_TERRITORY_SELFARMYSTATUS* message) {
    constexpr int Untouched = 5;
    // Players count line-ups from 1, the server from 0.
    const int number = message->index + 1, value = message->value;
    if (message->kind > 1) return;
    // For kind 0, the value appears in the text only up to 5: index 0 with value 3 gives text
    // 101030 with 1 and 3, while value 6 gives 101028 with 1 alone.
    const std::string text = message->kind == 1  ? FormatText(GetTextInfo(101029), {number})
                             : value > Untouched ? FormatText(GetTextInfo(101028), {number})
                                                 : FormatText(GetTextInfo(101030), {number, value});
    ChatFrame::m_pThis->ConsortiaTerritoryBro(text);
}
