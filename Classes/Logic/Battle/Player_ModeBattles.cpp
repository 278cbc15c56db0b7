/*
 * Starts the battles of single game modes and takes the server's answers to them. An attack
 * typically readies the opponent object, lowers the curtain, records the battle type and a pending
 * mode, and then sends its request. The answer sets the pending mode back to Pending_None, raises
 * the curtain where one fell, builds the army in Player_Battle and hands the message to the
 * opponent object. The pending mode is the shared state that ties the two halves together: while
 * it is set, the attacks that check it refuse to start.
 */
#include "Classes/Logic/Battle/Player_ModeBattles.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Game/Screens.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/BorrowedHeroes.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"
#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Campaign/RedChallengeFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrameCampDungeon.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterBattleReportFrame.h"
#include "localdata/UserLocalData.h"

// Instantiates my() for this class; the template argument is deduced from the return type.
template Player_ModeBattles* my();

// Set when the request is sent, not when it is answered, and then moved on by NextDefensiveBattle
// or by a cleaned level. It belongs to the file, so it outlives the single battle.
static u16 s_defensiveBattle;
constexpr float FadeOut = 0.3f;
constexpr u32 NoWayBack = 0, SomeTime = 6;  // seconds in which the player can turn back

// A request is under way from the moment its pending mode is set until its answer resets it.
// Attacks return silently in between, so a second tap can't send a second request.
static bool isWaiting() { return my<Player_Attack>()->GetAttackMode() != Pending_None; }

static void wait(E_BattleType type, E_PendingBattle pending) {
    g_BattleType = type;
    my<Player_Attack>()->SetAttackMode(pending);
    // This wipes the entrance of an earlier attack. A mode that needs an entrance of its own has
    // to set it after this call, as AttackConsortiaBattle does.
    my<Player>()->SetChoosePlayerEntrance(Entrance_None);
}

// Closes the mode's screen before the curtain falls.
static void launch(E_BattleType type, E_PendingBattle pending, PlayerBase* opponent, std::string_view screen,
                   u32 secondsToTurnBack = NoWayBack) {
    // A screen that doesn't exist is skipped, so the name may be one that was never opened.
    if (BaseFrame* frame = Screens::Existing(screen)) frame->Close(true);
    my<Player_Attack>()->_prepareAttack(opponent);
    InterludeFrame::m_pThis->PlayStart(secondsToTurnBack, nullptr);
    // Callers send their request only after launch has returned, so the pending mode is already
    // set when the answer comes and resets it.
    wait(type, pending);
}

// ---- line-ups

static std::vector<i32> lineUp(E_UserLocalDataType kind) { return UserLocalData::s_pInstance->GetFreeHeroIds(kind); }
// The sort is stable: heroes whom SortHero ranks equal keep the order of the saved line-up.
static void sortArmy() { std::ranges::stable_sort(my<Player_Battle>()->GetBattleHeroes(), SortHero); }

// Only these heroes fight now. Returns the ids of those whom the player still has.
static std::vector<i32> enlist(const std::vector<i32>& heroes) {
    // The old army has to go first, because the loop below only appends. With saved ids 3, 5 and
    // 9, of which 5 is gone, both the army and the result hold 3 and 9, in that order.
    my<Player_Battle>()->ClearBattleObj();
    std::vector<i32> enlisted;
    for (i32 id : heroes)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) {
            my<Player_Battle>()->GetBattleHeroes().push_back(hero);
            enlisted.push_back(id);
        }
    return enlisted;
}

// ---- the Stairs

static void attackCampDungeon(int dungeon, int mode, const std::vector<i32>& heroes) {
    constexpr int Plain = 0;
    // An empty team stops the attack before the screen closes or a pending mode is set, so there
    // is nothing to undo.
    if (heroes.empty()) return;
    // This reorders only the army in Player_Battle; the ids in heroes go to the server in the
    // order of the team.
    sortArmy();
    const bool isPlain = mode == Plain;
    launch(isPlain ? Battle_CampDungeon : Battle_CampDungeonPlus,
           isPlain ? Pending_CampDungeon : Pending_CampDungeonPlus, GetDungePlayer(),
           isPlain ? "CampDungeonFrame" : "CampForbiddenAreaDungeonFrame");
    // The line-up goes out before the request that starts the battle, and it holds just the heroes
    // whom enlist or the guide has put into the army.
    RequestProtectorLineup(isPlain ? State_CampDungeon : State_ForbiddenStairs, heroes);
    RequestCampDungeonInfo(u16(dungeon), mode, 0);
}

static std::vector<i32> enlistTeam(const BossHeroTeams& teams, int index) {
    // The index comes from the saved data and may not fit the teams. With 3 teams, -1 and 3 both
    // give an empty list, which attackCampDungeon takes as a reason not to attack; the army then
    // stays as it was.
    return index >= 0 && index < int(teams.size()) ? enlist(teams[index].heroIds) : std::vector<i32>();
}

// In the guide the heroes are borrowed.
static std::vector<i32> enlistGuides() {
    std::vector<i32> heroes;
    my<Player_Battle>()->ClearBattleObj();
    // These heroes come as objects from the guide's screen, while enlist looks up each id among
    // the player's heroes. The ids are collected beside them because the server needs the line-up
    // here, too.
    for (Hero* hero : GuideFrameCampDungeon::m_pThis->GetHeroes()) {
        my<Player_Battle>()->GetBattleHeroes().push_back(hero);
        heroes.push_back(hero->id);
    }
    return heroes;
}

void Player_ModeBattles::AttackCampDungeon(int dungeon) {
    if (isWaiting()) return;
    StepManager* guide = StepManager::m_pThis;
    UserLocalData* saved = UserLocalData::s_pInstance;
    // Three things must hold together: dungeon 0, a running guide, and a guide step that equals
    // the bit of this one. Otherwise the saved team fights.
    const bool isGuided =
        !dungeon && guide->IsGuide() && guide->GetCurGuideSub() == BigNumber::Bit(GuideFrameCampDungeon::Step);
    attackCampDungeon(
        dungeon, 0,
        isGuided ? enlistGuides() : enlistTeam(saved->GetGetCampDungeonTeamInfo(), saved->GetCampDungeonTeamIndex()));
}

void Player_ModeBattles::AttackCampDungeonPlus(int dungeon) {
    if (isWaiting()) return;
    UserLocalData* saved = UserLocalData::s_pInstance;
    attackCampDungeon(dungeon, 1,
                      enlistTeam(saved->GetGetCampDungeonPlusTeamInfo(), saved->GetCampDungeonPlusTeamIndex()));
}

// ---- bosses

void Player_ModeBattles::AttackCampBoss() {
    // The army isn't built here but in Server_RespCampBossBattle, which reads the same saved
    // line-up again. Here the list only tells whether to attack and whom to report to the server.
    const std::vector<i32> heroes = lineUp(ULD_CAMP_BOSS_HERO);
    if (heroes.empty()) return;
    RequestProtectorLineup(State_CampBoss, heroes);
    launch(Battle_CampBoss, Pending_CampBoss, GetDungePlayer(), "CampBossFrame");
    RequestCampBossBattle();
}

void Player_ModeBattles::Server_RespCampBossBattle(MSG_RESP_CAMP_BOSS_BATTLE* message) {
    // The pending mode is reset and the curtain raised before the result is looked at. After a
    // refusal the player would otherwise sit behind the curtain, and other attacks would stay
    // blocked.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // The army has to be complete and sorted before the opponent object gets the message and sets
    // up the battle.
    enlist(lineUp(ULD_CAMP_BOSS_HERO));
    sortArmy();
    Player_Camp::m_pThis->Server_RespCampBossBattle(message);
    GetDungePlayer()->Server_RespCampBossBattle(message);
}

void Player_ModeBattles::EnterConsortiaBoss() {
    if (isWaiting()) return;
    launch(Battle_AllianceBoss, Pending_AllianceBoss, GetDungePlayer(), "ConsortiaBossFrame");
    RequestEnterConsortiaBoss();
}

void Player_ModeBattles::Server_RespEnterConsortiaBoss(MSG_RESP_GUILD_BOSS_BATTLE* message) {
    // The boss and the attempts are taken over even when the server refuses, so that the building
    // and the screen show its present numbers.
    ConsortiaBossInfo& boss = GetMainPlayer()->GetConsortiaMySelf()->boss;
    boss.boss = message->boss;
    boss.attempts = message->attempts;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    GetMainPlayer()->UpdateConsortiaBuilding();
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    ToastFor(message->result, {{4, 115150}});
    // Only result 0 starts a battle. The screen below is refreshed in both cases.
    if (!message->result) {
        enlist(lineUp(ULD_BOSS_HERO));
        sortArmy();
        GetDungePlayer()->Server_RespEnterConsortiaBoss(message);
    }
    ConsortiaBossFrame::m_pThis->Reflash();
}

void Player_ModeBattles::AttackConsortiaBattle(i64 target, bool flag) {
    // Players can't attack themselves, so their own id ends the attack like a pending request
    // does.
    if (isWaiting() || target == GetUserId()) return;
    launch(Battle_AllianceMember, Pending_AllianceBattle, GetChoosePlayer(), "", SomeTime);
    // This has to follow launch, which has just reset the entrance to Entrance_None.
    my<Player>()->SetChoosePlayerEntrance(Entrance_AllianceBattle);
    RequestConsortiaBattle(target, flag);
}

void Player_ModeBattles::AttackRedChallenge() {
    // The line-up lives in the screen, not in the saved data. The answer reads it there again
    // after launch has closed the screen, so closing must not empty it.
    const std::vector<i32> heroes = RedChallengeFrame::m_pThis->GetHeroes();
    if (heroes.empty()) return;
    RequestProtectorLineup(State_RedChallenge, heroes);
    launch(Battle_RedChallenge, Pending_RedChallenge, GetDungePlayer(), "RedChallengeFrame");
    RequestRedChallengeBattle();
}

void Player_ModeBattles::Server_RespRedChallengeBattle(MSG_RESP_RED_CHALLENGE_BATTLE* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // The heroes are looked up anew, so one who has left the player since the request is dropped
    // from the army.
    enlist(RedChallengeFrame::m_pThis->GetHeroes());
    sortArmy();
    GetDungePlayer()->Server_RespRedChallengeBattle(message);
}

// ---- Holy Fire

void Player_ModeBattles::AttackHolyFire(i64 target) {
    const E_HolyFireStage stage = Player_HolyFire::m_pThis->GetStage();
    // The stage decides between climbing and plundering, and with it the battle type, the pending
    // mode and the screen to close. In other stages nothing is sent.
    if (isWaiting() || (stage != HolyFire_Climb && stage != HolyFire_Plunder)) return;
    const bool climbs = stage == HolyFire_Climb;
    my<Player_Battle>()->ClearBattleObj();
    UserLocalData* saved = UserLocalData::s_pInstance;
    // The saved team has to be loaded before its ids are read below.
    saved->LoadUserLocalData(ULD_HOLY_FIRE_FIRST_TEAM);
    MSG_REQUEST_FLAME_PLUNDER_BATTLE request{.target = target, .isPlunder = !climbs};
    // A borrowed hero passes by the id alone, since the player needn't own him. Other ids have to
    // belong to the player. The army is filled later, from the records in the answer.
    for (i32 id : saved->GetHolyFrieInfo().heroIds)
        if (IsBorrowedHero(id) || GetMainPlayer()->GetHeroById(id)) request.heroes({.id = u16(id)});
    launch(climbs ? Battle_HolyFire : Battle_HolyFire2, climbs ? Pending_HolyFire : Pending_HolyFire2, GetDungePlayer(),
           climbs ? "HolyFireFrame" : "HolyFireReportFrame");
    RequestFlamePlunderBattle(request);
}

// The borrowed hero comes last.
static void enlistRecords(RecordList<MSG_BATTLE_HERO_INFO> records) {
    // This appends to the present army, so callers clear it first.
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    Hero* ally = nullptr;
    for (const MSG_BATTLE_HERO_INFO& record : records) {
        Hero* hero = BattleHeroToHero(record);
        // A record that yields no hero is left out, and the others still fight.
        if (!hero) continue;
        GameLogic::m_pThis->PushNodeObjectCache(hero);
        if (hero->pet) GameLogic::m_pThis->PushNodeObjectCache(hero->pet);
        if (IsBorrowedHero(hero->id))
            ally = hero;
        else
            army.push_back(hero);
    }
    // The borrowed hero is kept out of the sort and added afterwards, because SortHero could move
    // him forward. Own heroes A and B with the borrowed C give A, B, C or B, A, C.
    sortArmy();
    if (ally) army.push_back(ally);
}

void Player_ModeBattles::Server_RespFlamePlunderBattle(MSG_RESP_FLAME_PLUNDER_BATTLE* message) {
    Player* player = my<Player>();
    // The army is cleared before the result is checked: a refusal leaves no old heroes behind, and
    // enlistRecords starts from an empty list.
    player->ClearBattleObj();
    player->SetAttackMode(Pending_None);
    if (message->result) {
        InterludeFrame::m_pThis->PlayEnd(FadeOut);
        // Results 1, 4 and 5 close the screen of options. After 2, 3 and 6 it stays open, and the
        // player can choose again.
        const bool isOffGone = message->result == 1 || message->result == 4 || message->result == 5;
        BaseFrame* options = Screens::Existing("HolyFireThirdAtkOptFrame");
        if (options && isOffGone) options->Close(false);
        // The road map may not be open under the curtain.
        if (!options || FrameManager::m_pThis->GetFrameIndex(options) < 0) HolyFireFrame::m_pThis->ShowAgain();
        return ToastFor(message->result,
                        {{1, 36290}, {2, Phrase::NoRoomForThis}, {3, 1733}, {4, 36281}, {5, 36290}, {6, 60319}});
    }
    // If this is true, the answer is dropped before a report id, an army or an opponent has been
    // set. The pending mode is already free by then.
    if (InterludeFrame::m_pThis->CheckIsBack()) return;
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    player->_setCurReportId(message->report);
    enlistRecords(message->heroes());
    SceneBattleInterface::Instance()->ReSetTeamId(message->team);
    // PushProtector receives the army itself, so it has to come after enlistRecords has filled and
    // sorted it.
    SceneBattleInterface::Instance()->PushProtector(Camp_Attacker, message->team, player->GetBattleHeroes());
    GetDungePlayer()->Server_RespFlamePlunderBattle(message);
}

// ---- City Defence and Hero Trial

void Player_ModeBattles::AttackDefensiveBattle(u16 battle) {
    if (isWaiting()) return;
    // This mode does without launch: no curtain falls and g_BattleType keeps its value. The
    // opponent is made later, through CreateDefensiveBattle.
    my<Player_Attack>()->SetAttackMode(Pending_DefensiveBattle);
    s_defensiveBattle = battle;
    my<Player_HeroGrowth>()->ClearDefensiveHeroAddExpMap();
    RequestInstanceStart(battle);
}

void Player_ModeBattles::CreateDefensiveBattle(E_Defence kind) {
    // Whatever isn't Defence_Monsters counts as Hero Trial.
    GetChoosePlayer()->CreateDefensiveBattle(kind == Defence_Monsters ? State_DefensiveBattle : State_HeroTrial);
}

u16 Player_ModeBattles::GetDefensiveBattle() const { return s_defensiveBattle; }
void Player_ModeBattles::NextDefensiveBattle() { ++s_defensiveBattle; }

void Player_ModeBattles::Server_RespInstanceClean(MSG_RESP_INSTANCE_CLEAN* message) {
    // A refusal and a battle that the table doesn't know both give null, and nothing changes.
    const auto* level = message->result ? nullptr : StaticDB::GetDefensiveBattleInfoByBattleID(message->battle);
    if (!level) return;
    // Cleaning a level skips its battles: with EndID 20, GetDefensiveBattle returns 20 from now
    // on. This holds in every state, while the report appears only in the home city.
    s_defensiveBattle = level->EndID;
    if (GameLogic::m_pThis->GetState() == State_HomeCity)
        DefensiveBattleReportFrame::m_pThis->ShowInstanceCleanInfo(message);
}

void Player_ModeBattles::AttackTDBattle(int level) {
    const std::vector<i32> heroes = lineUp(ULD_TD_HERO);
    if (heroes.empty()) return;
    RequestProtectorLineup(State_TowerDefence, heroes);
    launch(Battle_TowerDefence, Pending_TowerDefence, GetChoosePlayer(), "TowerDefenceFrame");
    // The operations of an earlier battle are dropped before the new one is requested, so they
    // can't mix.
    TowerDefenceInterface::Instance()->ClearOperationData();
    RequestTDBattle(level);
}

void Player_ModeBattles::Server_RespTDBattle(MSG_RESP_TD_BATTLE* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    // Without its table a level has no road, and no end.
    const bool isKnown = StaticDB::GetTowerDefence(int(message->level));
    // An unknown level is treated like a refusal: even with result 0 it ends here, before the
    // level is stored or a battle is made from it.
    if (Refuse(message->result || !isKnown, Phrase::CantBeDone)) return;
    enlist(lineUp(ULD_TD_HERO));
    Player_GameSystem::m_pThis->SetTDLevel(int(message->level));
    GetChoosePlayer()->CreateTDBattle(int(message->level));
}

// ---- the League

void Player_ModeBattles::AttackLeague(bool usesAttempt) {
    if (isWaiting()) return;
    Player_League* league = Player_League::m_pThis;
    // The attempt is taken off the local count at once, without waiting for the answer. The check
    // keeps the count from falling below 0.
    if (usesAttempt && league->GetRefreshNum() > 0) league->SetRefreshNum(league->GetRefreshNum() - 1);
    launch(Battle_League, Pending_League, GetChoosePlayer(), "", SomeTime);
    // The server is asked for the opponent after the present number: 3 asks for 4.
    RequestLeaguePlayer(league->GetLeagueNum() + 1);
}

void Player_ModeBattles::Server_RespLeaguePlayer(MSG_RESP_LEAGUEPLAYER* message) {
    constexpr i64 Nobody = -1;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    // Without an opponent the curtain is raised here. When one is found, this method leaves the
    // curtain down.
    if (message->opponent == Nobody) {
        ShowMsg(Phrase::CantBeDone);
        // A player who looks for another opponent has already left the last opponent's city.
        if (GameLogic::m_pThis->GetState() == State_League) GameStateMgr::GoHome();
        return InterludeFrame::m_pThis->PlayEnd(FadeOut);
    }
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    army.clear();
    for (i32 id : lineUp(ULD_LEAGUE_HERO))
        if (Hero* hero = GetMainPlayer()->GetHeroById(id); !hero->deadInBattle) army.push_back(hero);
    sortArmy();
    LeaveOpponent(GetChoosePlayer());
    GetChoosePlayer()->SetAttacked(true);
}

u8 Player_ModeBattles::LeagueCheckSendHero(int id) {
    constexpr int Most = 6;
    Player* player = my<Player>();
    const Hero* candidate = player->GetHeroById(id);
    // An unknown id also returns 0, so a caller can't take 0 as proof that the hero exists.
    if (!candidate) return 0;
    const bool isLeague = GameLogic::m_pThis->GetState() == State_League;
    const T_NobilityInfo* rank = isLeague ? player->GetNobilibyInfo() : nullptr;
    // A rank can only raise the limit: a LeagueHeroNum of 8 gives room for 8, but 4 still gives 6.
    // Outside the League, or without a rank, it is 6.
    const int room = rank ? std::max<int>(rank->LeagueHeroNum, Most) : Most;
    int sent = 0;
    u8 refusals = 0;
    for (int laid : player->GetLaidHeroes()) {
        const Hero* hero = player->GetHeroById(laid);
        if (!hero) continue;
        const bool fights = SceneBattleProcessor::Instance()->policy.GetBattleHero(Camp_Attacker, u16(laid));
        // Outside the League only heroes who are still on the field count, so a fallen one makes
        // room. In the League a hero who has left the field alive counts as well; only the dead
        // are skipped.
        if (!fights && (!isLeague || hero->deadInBattle)) continue;
        // The bit is set as soon as the counted heroes fill the room: with room for 6, the sixth
        // one does it and a seventh is refused. The loop goes on, since a later hero may still add
        // the other bit; both together give 3.
        if (++sent >= room) refusals |= League_NoRoom;
        // Heroes are compared by Mark, not by id, so two different heroes with the same Mark
        // exclude each other.
        if (hero->info->Mark == candidate->info->Mark) refusals |= League_SameHero;
    }
    return refusals;
}

// ---- the Sand Table

static void prepareSandTable(E_BattleType type, E_PendingBattle pending) {
    // Unlike launch, this closes no screen and lowers no curtain.
    my<Player_Attack>()->_prepareAttack(GetChoosePlayer());
    wait(type, pending);
}

void Player_ModeBattles::AttackSandTableMonster(int lineUp) {
    if (isWaiting()) return;
    prepareSandTable(Battle_SandTableMonster, Pending_SandTableMonster);
    RequestSandTableBattle(lineUp);
}

void Player_ModeBattles::AttackSandTablePlayer(i64 target, int isPlayer) {
    if (isWaiting()) return;
    prepareSandTable(Battle_SandTablePlayer, Pending_Player);
    RequestSandTablePlayer(target, isPlayer);
}

void Player_ModeBattles::AttackSandTableBoss(u8 isPaid, i64 friendId, const std::vector<int>& skills) {
    // A boss can be attacked only from the Sand Table itself; a call in another state is ignored.
    if (isWaiting() || GameLogic::m_pThis->GetState() != State_SandTable) return;
    prepareSandTable(Battle_SandTableBoss, Pending_SandTableBoss);
    GetPuzzlePlayer()->ConfirmAttackBoss(friendId);
    RequestSTBossAttack(isPaid, friendId, skills);
}

void Player_ModeBattles::Server_RespSandTablePlayer(MSG_RESP_SANDTABLEPLAYER* message) {
    constexpr int Battleground = 7;
    // The report id is reset even if the server refuses, so the id of an earlier battle doesn't
    // linger.
    my<Player>()->_setCurReportId(0);
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (message->result) return ToastFor(message->result, {{1, 34315}, {2, 34316}, {3, 38093}});
    ChoosePlayer* opponent = GetChoosePlayer();
    LeaveOpponent(opponent);
    SceneManager::GetInstance()->InitBattleScene(Battleground);
    // The scene and its regions have to use the same number, or the regions wouldn't match the
    // ground that is shown.
    SceneBattleProcessor::Instance()->InitRegionInfo(Battleground);
    opponent->SetAttacked(true);
    const SandTableOwnerInfo* owner = GetPuzzlePlayer()->GetSandTableOwnerInfo(message->owner);
    // Without an owner only the names are missing. The scene is ready by now, and the battle goes
    // on.
    if (!owner) return;
    opponent->SetName(owner->name.c_str());
    opponent->SetAllianceName(owner->alliance);
}

void Player_ModeBattles::Server_RespSandTableBattle(MSG_RESP_SAND_TABLE_BATTLE* message) {
    // The result isn't checked here; the message goes on to the opponent object whether or not it
    // is a refusal.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    GetDungePlayer()->Server_RespSandTableBattle(message);
}

void Player_ModeBattles::Server_RespSandTableBoss(MSG_RESP_SAND_TABLE_BOSS* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    GetDungePlayer()->Server_RespSandTableBoss(message);
}

void Player_ModeBattles::Server_RespSandTableBossNew(MSG_RESP_SAND_TABLE_BOSS_NEW* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // The pending mode and the curtain are dealt with before this check, so an answer that comes
    // too late still unblocks the player. It just starts no battle.
    if (message->result || (state != State_SandTable && state != State_None)) return;  // None: a server that referees
    my<Player_Battle>()->ClearBattleObj();
    // The heroes come from the server's records and not from a saved line-up, so the army is
    // cleared first and then filled like that of Holy Fire.
    enlistRecords(message->heroes());
    GetPuzzlePlayer()->SetBattleSpell(message->buff);
    GetDungePlayer()->Server_RespSandTableBossNew(message);
}

// After a reconnection the last result comes again.
void Player_ModeBattles::Server_RespSandTableBattleResult(MSG_RESP_SAND_TABLE_BATTLE_RESULT* message) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    constexpr std::array Battles{State_SandTableBattle, State_SandTablePvp, State_SandTableBoss,
                                 State_SandTableBossRaid};
    if (!std::ranges::count(Battles, GameLogic::m_pThis->GetState())) return;
    SandTableMonsterBattleReportFrame* report = SandTableMonsterBattleReportFrame::m_pThis;
    // While the report is shown, a repeated result changes nothing: the reward isn't presented
    // twice, and GetPuzzlePlayer isn't told of the victory again.
    if (report->IsShow()) return;
    // A silent result leaves the status of the battle screen alone, yet its report is still shown.
    if (message->kind != message->Silent) SandTableMonsterBattleFrame::m_pThis->ChangeStatus(SandBattle_End);
    report->Show(*message);
    // Only a won battle against a boss is passed on; other results end with the report.
    if (message->won == 1 && message->kind == message->OfBoss)
        GetPuzzlePlayer()->Server_RespSandTableBattleResult(message);
}

void Player_ModeBattles::Server_RespSandTableBattleSnatch(MSG_RESP_SAND_TABLE_BATTLE_SNATCH* message) {
    if (message->result) return SandTableMonsterBattleReportFrame::m_pThis->ShowAgain();
    // The report screen expects a full battle result, so one is put together here: zeroed, marked
    // as won and given the snatched reward. Its head is filled in by hand, because this result
    // never came over the net.
    MSG_RESP_SAND_TABLE_BATTLE_RESULT result{};
    result.head = {result.kLength, 2122};
    result.won = 1;
    result.reward = message->reward;
    SandTableMonsterBattleFrame::m_pThis->ShowBattleSnatchReport(result);
}
