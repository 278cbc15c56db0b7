/*
 * Holds the table of modes that run for a limited time and answers for each whether it runs, how
 * many seconds are left and what a tap opens. The answers come from two sources: the function
 * states kept by GameFrame, and the objects of the features themselves. Where a feature has a
 * better time, asking for it also writes it into GameFrame's state, so some of the time functions
 * change shared data. GetLimitedActivity finds a row by its function number, and Open checks the
 * conditions again before it shows the screen.
 */
#include "Classes/UI/Main/LimitedActivity.h"

#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Arena/Player_TopRace.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/HolyFire/Player_NGB.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Territory/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Arena/PvpMainFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "platform/Track.h"

namespace {

constexpr u16 HeroCamp = 80;
constexpr const char* AllianceHall = "BattleEntraceFrame";  // its tab with the alliance's modes

// Gives a reference into GameFrame's own state, so that writing to it is seen by everyone who
// reads that state. The number must be one for which GameFrame has a state.
MsgFunctionState& stateOf(int function) { return *GameFrame::m_pThis->GetFunctionState(E_FUNCTION_TYPE(function)); }
bool isOpen(int function) { return stateOf(function).open == 1; }

// The number is a template argument because the table holds plain function pointers, which can't
// carry data: isTold<16> is a function of its own.
template <int Function>
bool isTold() {
    return isOpen(Function);
}
template <int Function>
u32 timeTold() {
    // Seconds that remain in the state of a closed function are ignored.
    return isOpen(Function) ? stateOf(Function).seconds : 0;
}
// The feature itself knows better than what was told of all of them, and the battle hall shows that time, too.
u32 known(int function, u32 seconds) { return stateOf(function).seconds = seconds; }

// Both are needed: the alliance building at level 1 or higher, and membership.
bool hasAlliance() { return GetMainPlayer()->GetConsoritiaBuildingLevel() >= 1 && GetConsortiaPlayer()->IsMember(); }

// ---- the alliance's modes

bool isBossAwake() {
    constexpr u8 Awake = 3;
    const auto* alliance = GetMainPlayer()->GetConsortiaMySelf();
    return alliance && alliance->boss.state == Awake;
}
u32 bossTime() {
    // Signed 64-bit values let an end that has passed become negative. An end of 1000 at clock
    // 1060 gives -60, which fails the test below, and the told time is used instead of a huge
    // unsigned one.
    const i64 left = i64(GetMainPlayer()->GetConsortiaMySelfBossTime()) - i64(my<Player>()->GetServerClock());
    return hasAlliance() && isBossAwake() && left > 0 ? known(12, u32(left)) : timeTold<12>();
}

// Phases 0 and 4 don't count as war. In phase 4 the mode can still be listed if function 24 is
// open, and territoryTime then takes the manager's time, as it does for every phase but 0.
bool isTerritoryWar() {
    const int phase = ConsortiaTerritoryMgr::m_pThis->GetPhase();
    return phase != 0 && phase != 4;
}
u32 territoryTime() {
    return ConsortiaTerritoryMgr::m_pThis->GetPhase() ? known(24, ConsortiaTerritoryMgr::m_pThis->GetTime())
                                                      : timeTold<24>();
}

u32 allianceBattleTime() {
    return my<Player_ConsortiaBattle>()->IsConsortiaBattleValid()
               ? known(25, my<Player_ConsortiaBattle>()->GetConsortiaBattleTime())
               : timeTold<25>();
}

// Rows 34 and 47 share one war and differ only in IsGVGThorns, so at most one of them runs at a
// time. While the status is loading, neither does.
template <bool Nations>
bool isGuildWar() {
    constexpr int Present = -1;
    Player_GVG* war = Player_GVG::m_pThis;
    const int status = war->GetStatus(Present);
    return hasAlliance() && !war->IsLoading(Present) && (status == 0 || status == 1) && war->IsGVGThorns() == Nations;
}
u32 guildWarTime() { return Player_GVG::m_pThis->GetTime(-1); }

// ---- others

bool isTopRace() {
    // State 0 alone isn't enough: either the race itself or the told state must have a time.
    return Player_TopRace::m_pThis->GetTopRaceState() == 0 &&
           (Player_TopRace::m_pThis->GetTopRaceTime() || timeTold<6>());
}
bool isCampBoss() {
    return Player_Camp::m_pThis->GetBossSeasonState() == 0 && Player_Camp::m_pThis->GetBossSeasonTime();
}

// A camp that exists but still has level 0 doesn't count.
bool hasHeroCamp() {
    const Building* camp = GetMainPlayer()->GetBuildingByBaseId(HeroCamp);
    return camp && camp->level;
}

u32 emergencyTime() { return u32(TimeLeft(i64(EmergencyMain::m_pThis->GetBeginEventEnd()))); }

int realmPower() {
    constexpr int Seasons = 4, Realm = 52;
    const T_EntraceInfo* card = StaticDB::GetBattleEntraceInfoByFunID(Seasons, Realm);
    // Without a card the required power is the highest int, which in practice keeps the realm
    // closed rather than open to everybody.
    return card ? card->Ability[0] : INT32_MAX;
}
bool isRealm() {
    return Player_InfinityRealm::m_pThis->IsRunning() && int(GetMainPlayer()->GetBattlePower()) >= realmPower();
}

// Function numbers must be unique, since the search stops at the first match. Rows with needsTime
// set stay off the list while their time is 0. Row 24 gets the same effect by asking territoryTime
// in its own condition, and it has no screen, so a tap on it does nothing.
const LimitedActivity Activities[] = {
    {2, "TowerDefenceFrame",
     [] { return Player_GameSystem::m_pThis->IsTDActive() && Player_GameSystem::m_pThis->GetTDTime(); },
     [] { return Player_GameSystem::m_pThis->GetTDTime(); }, false, Track::TowerDefenceOpened},
    {3, "RedChallengeFrame", [] { return Player_GameSystem::m_pThis->IsRCActive(); },
     [] { return Player_GameSystem::m_pThis->GetRCTime(); }, false, Track::RedChallengeOpened},
    {6, "TopCompetFrame", isTopRace, [] { return Player_TopRace::m_pThis->GetTopRaceTime(); }, false,
     Track::TopRaceOpened},
    {7, "CampBossFrame", isCampBoss, [] { return Player_Camp::m_pThis->GetBossSeasonTime(); }, false,
     Track::CampBossOpened},
    {8, "CampDungeonFrame", hasHeroCamp},
    {12, "ConsortiaBossFrame", [] { return hasAlliance() && (isBossAwake() || isOpen(12)); }, bossTime, true,
     Track::AllianceBossOpened},
    {16, "TeamDungeonFrame", isTold<16>, timeTold<16>},
    {19, "HeroChampionshipFrame", isTold<19>, timeTold<19>},
    {20, "Best3RacingFrame", isTold<20>, timeTold<20>},
    {21, "TeamDefendFrame", isTold<21>, timeTold<21>},
    {22, "WorldBossFrame", [] { return WorldBossMgr::m_pThis->GetActivityState() == 1; },
     [] { return WorldBossMgr::m_pThis->GetActivityTime(); }, false, Track::WorldBossOpened},
    {23, "HolyFireFrame", [] { return hasAlliance() && (HolyFireFrame::m_pThis->GetStage() < 5 || isOpen(23)); },
     nullptr, false, Track::HolyFireOpened},
    {24, nullptr, [] { return hasAlliance() && (isTerritoryWar() || isOpen(24)) && territoryTime(); }, territoryTime},
    {25, "ConsortiaBattleMainFrame",
     [] { return hasAlliance() && (my<Player_ConsortiaBattle>()->IsConsortiaBattleValid() || isOpen(25)); },
     allianceBattleTime, true, Track::AllianceBattleOpened},
    {34, AllianceHall, isGuildWar<false>, guildWarTime, true, Track::GuildWarOpened},
    {39, "PvpMainFrame",
     [] { return PvpMainFrame::m_pThis->GetSeason() >= 1 && PvpMainFrame::m_pThis->GetSeason() <= 199; }},
    {44, AllianceHall, [] { return hasAlliance() && my<Player_NGB>()->HasNGBEntry(); }},
    {46, "EmergencyMain", [] { return isOpen(46) && EmergencyMain::m_pThis->GetEventCount(); }, emergencyTime},
    {47, AllianceHall, isGuildWar<true>, guildWarTime, true},
    {52, "InfinityRealmMainFrame", isRealm, timeTold<52>},
};

// Says why the mode can't be entered.
bool isBarred(int function) {
    // The reasons are tried in order and the first that holds ends the check. The race state is
    // only read for the top race; for other functions it stays 0, which matches neither 3 nor 5.
    enum { TowerDefence = 2, TopRace = 6, Realm = 52 };
    const int race = function == TopRace ? Player_TopRace::m_pThis->GetTopRaceState() : 0;
    return (function == TowerDefence && !Player_Power::m_pThis->CheckFeatureOpen(GameFeatureType{16})) ||
           (function == TopRace && !my<Player_Wealth>()->CheckBattlePower(StaticDB::GetBattlePassGSLimit())) ||
           Refuse(race == 3, 127097) || Refuse(race == 5, 127030) ||
           (function == Realm && !my<Player_Wealth>()->CheckBattlePower(realmPower()));
}

}  // namespace

// The result points into the static table: it stays valid and must not be deleted.
const LimitedActivity* GetLimitedActivity(int function) {
    const auto found = std::ranges::find(Activities, function, &LimitedActivity::function);
    return found == std::end(Activities) ? nullptr : found;
}

void LimitedActivity::Open() const {
    // isBarred has to come before runs. A top race in state 3 isn't running, and a realm above the
    // player's power isn't either, so with the order reversed the tap would end silently instead
    // of telling the reason.
    if (!screen || isBarred(function) || !runs()) return;
    NC::Notify(event);
    // This compares addresses, not text. It works because the rows use the constant AllianceHall;
    // the same name written out in a row might not match.
    if (screen != AllianceHall) return OpenScreen(screen);
    // The hall holds several modes, so after it opens on the alliance tab the mode's card is
    // clicked on the player's behalf. If there is no such card, the hall simply stays open.
    BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, false);
    if (D_Control* card = BattleEntraceFrame::m_pThis->TouchActivity(function)) card->TriggerClick();
}
