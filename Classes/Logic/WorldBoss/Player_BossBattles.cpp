/*
 * Starts battles against world bosses and the emergency boss, and turns the server's answers into
 * a running battle and then a report. A new battle starts only while the attack mode of
 * Player_Attack is Pending_None; each start sets its own pending mode and g_BattleType before the
 * start request goes out. The legion, undead and emergency battles fight through GetDungePlayer()
 * behind an interlude, while the city battle uses GetChoosePlayer() and stays on its own screen.
 * Heroes are not kept from request to answer, but read again from the saved line-up or the
 * selection screen.
 */
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"
#include "Classes/UI/WorldBoss/WorldBossBattleReportFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "localdata/UserLocalData.h"

// Explicit instantiation: the code of my<Player_BossBattles>() is emitted in this translation
// unit, so that others can link to it.
template Player_BossBattles* my();

// The battle type and the pending mode of one battle are separate numbers: 14 goes with 10 and 15
// with 11, though 32 and 33 are the same in both. Don't cast one to the other.
constexpr auto Battle_WorldBossOne = E_BattleType(14);
constexpr auto Pending_WorldBossOne = E_PendingBattle(10);
constexpr auto Battle_WorldBossLegion = E_BattleType(15), Battle_WorldBossUndead = E_BattleType(32),
               Battle_EmergencyBoss = E_BattleType(33);
constexpr auto Pending_WorldBossLegion = E_PendingBattle(11), Pending_WorldBossUndead = E_PendingBattle(32),
               Pending_EmergencyBoss = E_PendingBattle(33);
static const BattleAnswers s_bossBattles({Pending_WorldBossOne, Pending_WorldBossLegion, Pending_WorldBossUndead},
                                         {3315});
static const BattleAnswers s_alarmBattle({Pending_EmergencyBoss}, {6608});

// The checks run from left to right and stop at the first that holds, so a beaten boss is reported
// as beaten even when no attempts are left. Until all have passed nothing is changed, and callers
// can simply return on false, with their screen still open and nothing sent.
bool Player_BossBattles::_prepare(WB_ActivityType activity, E_BattleType battle, E_PendingBattle pending) {
    constexpr int Beaten = 110061;
    const WorldBossMgr* event = WorldBossMgr::m_pThis;
    if (Refuse(event->IsBeaten(activity), Beaten) || Refuse(!event->GetChallengeNum(activity), Phrase::NoAttempts) ||
        my<Player_Attack>()->GetAttackMode() != Pending_None)
        return false;
    _wait(battle, pending);
    return true;
}

// Checks nothing itself: the caller must have seen Pending_None first, or the mode of a battle
// still awaiting its answer would be overwritten. The interlude started here is ended by the
// handler of the answer, also when the server refuses.
void Player_BossBattles::_wait(E_BattleType battle, E_PendingBattle pending) {
    my<Player_Attack>()->_prepareAttack(GetDungePlayer());
    g_BattleType = battle;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    my<Player_Attack>()->SetAttackMode(pending);
}

// Only these heroes fight now.
static void enlist(const std::vector<i32>& heroes) {
    my<Player_Battle>()->ClearBattleObj();
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    // An id without a hero is skipped, so a line-up of three ids of which one is unknown gives an
    // army of two.
    for (i32 id : heroes)
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) army.push_back(hero);
    // Stable, so heroes that SortHero ranks as equal keep the order of the ids.
    std::ranges::stable_sort(army, SortHero);
}

// Tells the server the places of all buildings, and the heroes who guard them.
void Player_BossBattles::AttackWorldBossMonster() {
    constexpr size_t Batch = 200;
    Player_Attack* attack = my<Player_Attack>();
    if (attack->GetAttackMode() != Pending_None) return;
    WorldBossOneBattleFrame::m_pThis->setBtnAttrCanvasEnable(false);  // disabled until the answer comes
    WorldBossOnePlayer* city = GetWorldBossOnePlayer();
    city->SaveLayout();
    std::vector<WBBuildingPosInfo> places;
    std::vector<WBBuildingBindHero> guards;
    for (const auto& [id, building] : city->GetBuildingList()) {
        // A building without a node is left out of both lists, so its heroes aren't sent either.
        if (!building->node) continue;
        // The casts keep only the low bits: ids must fit into 16 bits, and both coordinates into 0
        // to 255.
        places.push_back({u16(id), u8(building->x), u8(building->y)});
        const std::vector<i32> heroes = city->GetBuildingBindHero(id);
        // An unguarded building still has its place sent, just no entry among the guards.
        if (heroes.empty()) continue;
        WBBuildingBindHero guard{u16(id), u8(heroes.size()), {}};
        std::copy_n(heroes.begin(), std::min(heroes.size(), guard.heroes.size()), guard.heroes.begin());
        guards.push_back(guard);
    }
    // Rounds up. With 450 places, (450 + 199) / 200 gives 3 batches: 0 to 199, 200 to 399 and 400
    // to 449, numbered 1 to 3 of 3. Without places it gives 0, and no position message is sent.
    const size_t batches = (places.size() + Batch - 1) / Batch;
    for (size_t i = 0; i < batches; ++i)
        RequestWorldBossBuildingPosInfo(u8(i + 1), u8(batches),
                                        {places.begin() + ptrdiff_t(i * Batch),
                                         places.begin() + ptrdiff_t(std::min((i + 1) * Batch, places.size()))});
    RequestWorldBossBuildingBindHero(guards);
    // The same steps as in _wait, but for the other player object and without an interlude,
    // because the city screen stays visible.
    attack->_prepareAttack(GetChoosePlayer());
    g_BattleType = Battle_WorldBossOne;
    attack->SetAttackMode(Pending_WorldBossOne);
    // Sent last, after the places and guards that this battle is to be fought with.
    RequestWorldBossLegionStart(WBBattle_One);
}

void Player_BossBattles::DoRequestWorldBossLegionStart() {
    if (!_prepare(WB_Legion, Battle_WorldBossLegion, Pending_WorldBossLegion)) return;
    if (auto* screen = WorldBossActivityLeaderFrame::m_pThis.Shown()) screen->Close(false);
    RequestWorldBossLegionStart(WBBattle_Legion);
}

void Player_BossBattles::DoRequestWorldBossUnDeadStart() {
    if (!_prepare(WB_Undead, Battle_WorldBossUndead, Pending_WorldBossUndead)) return;
    if (auto* screen = WorldBossActivityUnDeadFrame::m_pThis.Shown()) screen->Close(false);
    // BeginBattle and EndBattle read this selection again, so it has to stay unchanged until the
    // report is shown.
    RequestWorldBossUnDeadStart(WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes());
}

// True means that the answer was dealt with, not that a battle began: a nonzero result is a
// refusal and also returns true. Only the city battle can return false, when its screen is gone or
// already fighting.
bool Player_BossBattles::BeginBattle(const MSG_RESP_WORLDBOSS_LEGIONSTART* message) {
    constexpr float FadeOut = 0.3f;
    if (message->kind == WBBattle_One) {
        auto* screen = WorldBossOneBattleFrame::m_pThis.Shown();
        if (!screen || screen->IsFighting()) return false;
        // Comes before the check of the result, so that the button locked by
        // AttackWorldBossMonster works again after a refusal.
        screen->setBtnAttrCanvasEnable(true);
        if (message->result) return true;
        // Closes the windows of buildings, which are removed with the battle.
        FrameManager::m_pThis->PopFrame(screen, true, false);
        GetChoosePlayer()->CreateDefensiveBattle(State_WorldBossBattle, *GetWorldBossOnePlayer());
        screen->BeginBattle();
        return true;
    }
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (message->result) return true;
    const bool isLegion = message->kind == WBBattle_Legion;
    // The army is filled before GetDungePlayer() is told to start. The legion's heroes come from
    // the saved line-up, the undead boss's from the selection screen.
    enlist(isLegion ? UserLocalData::s_pInstance->GetFreeHeroIds(ULD_WORLD_BOSS_HERO)
                    : WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes());
    isLegion ? GetDungePlayer()->Server_RespWorldBossLegionStart(WorldBossMgr::m_pThis->GetInfo().legionBossNo)
             : GetDungePlayer()->Server_RespWorldBossUndeadStart();
    return true;
}

// Stops the AI and the scene first, then closes the city screen if it is open. Legion and city
// results share one report; only the undead battle goes on to the code below.
void Player_BossBattles::EndBattle(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message) {
    GameAIManager::Instance()->endBattle();
    SceneBattleProcessor::Instance()->EndBattle();
    if (auto* defence = WorldBossOneBattleFrame::m_pThis.Shown()) defence->Close(false);
    if (message->kind != WBBattle_Undead)
        return WorldBossBattleReportFrame::m_pThis->ShowWorldBossBattleResult(message);
    WorldBossUndeadBattleFrame* battle = WorldBossUndeadBattleFrame::m_pThis.Shown();
    if (battle) battle->SetStatus(Sending_Ended);
    const std::vector<i32> heroes = WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes();
    // The last selected hero stands for the player's side in the report; with an empty selection
    // it is null.
    Hero* own = heroes.empty() ? nullptr : GetMainPlayer()->GetHeroById(heroes.back());
    const auto report = [&](Hero* boss) { CampBattleReportFrame::m_pThis->ShowUnDeadBattleResult(message, boss, own); };
    // When the next event has begun, the boss is gone, but the battle may still run.
    UndeadBoss::IsCalled() ? UndeadBoss::Visit([&](Hero& boss) { report(&boss); }) : report(nullptr);
    if (battle) battle->Close(true);
}

// ---- bosses of the night alarm

void Player_BossBattles::AttackEmergencyBossBattle(u32 boss) {
    UserLocalData& store = *UserLocalData::s_pInstance;
    if (my<Player_Attack>()->GetAttackMode() != Pending_None) return;
    // Loaded before the line-up is read, so that the check for an empty one sees the stored
    // heroes.
    store.LoadUserLocalData(ULD_EMS_BOSS_HERO);
    if (Refuse(store.GetFreeHeroIds(ULD_EMS_BOSS_HERO).empty(), CHeroTeamMgr::NobodyFights)) return;
    _wait(Battle_EmergencyBoss, Pending_EmergencyBoss);
    RequestEmergencyBossBattle(boss);
}

// Clears the pending mode before looking at the result, so that the player can attack again after
// a refusal too.
void Player_BossBattles::Server_RespEmergencyBossBattle(const MSG_RESP_EMERGENCY_BOSS_BATTLE* message) {
    constexpr float FadeOut = 0.3f;
    my<Player_Attack>()->SetAttackMode(Pending_None);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (message->result) return;
    enlist(UserLocalData::s_pInstance->GetFreeHeroIds(ULD_EMS_BOSS_HERO));
    GetDungePlayer()->Server_RespEmergencyBossBattle(message);
}

// ---- spells

static std::set<i32> s_magics;

// Fills the set that UsingWorldBossMagic checks against and returns level 1 for each spell. The
// set keeps the full id, while the map's key is cut to 16 bits.
std::map<u16, u8> Player_BossBattles::ResetWorldBossMagicNum() {
    constexpr u8 Level = 1;
    std::map<u16, u8> levels;
    s_magics.clear();
    for (i32 magic : StaticDB::GetWorldBossMagicIds()) {
        s_magics.insert(magic);
        levels[u16(magic)] = Level;
    }
    return levels;
}

void Player_BossBattles::UsingWorldBossMagic(i32 magic) {
    constexpr int Spell = 5, None = -1;
    // Ids outside the set are dropped silently; until ResetWorldBossMagicNum has run, the set is
    // empty and nothing is sent.
    if (s_magics.contains(magic)) RequesBattleLosing(Spell, magic, None);
}
