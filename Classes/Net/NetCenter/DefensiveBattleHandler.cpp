/*
 * Sends the requests for the city's defence and the hero trial, and passes the answers on to the
 * player's data or to the screens that show them. Both battles begin alike: the answer first
 * resets the attack mode, stops at a non-zero `result`, and otherwise creates the battle through
 * `begin`. The defence screen also carries a flag, which `RequestInstanceClean` sets and the
 * answers to a start or a clean clear.
 */
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"

#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/CityDefence/DefendsiveBattleWatchFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/CityDefence/DefensiveBattleRankFrame.h"
#include "Classes/UI/CityDefence/HeroBattleWatchFrame.h"
#include "localdata/UserLocalData.h"

// ---- the defence

void RequestInstanceStart(u16 battle) { send(MSG_REQUEST_INSTANCESTART{.battle = battle}); }
void ResquestInstanceInfo(u16 battle, bool continues) {
    // Either of two messages, 1832 or 1833, counts as the answer.
    send(MSG_REQUEST_INSTANCEINFO{.battle = battle, .continues = continues}, answeredBy<1832, 1833>);
}
void RequestInstanceReward(u8 card) { sendQuestion(MSG_REQUEST_INSTANCEREWARD{.card = card}); }
void RequestInstanceRank(E_InstanceRanking ranking, u16 battle, u8 page) {
    sendWithSequenceAt(16, MSG_REQUEST_INSTANCERANK{.battle = battle, .page = page, .ranking = ranking}, {},
                       Way::Question);
}

// The flag stays set until 1855 arrives. The map of hero experience is emptied before sending, so
// that gains from an earlier run do not mix with the new ones; the heroes come from the choice
// stored under ULD_CLEAN_HERO.
void RequestInstanceClean(u16 battle) {
    DefensiveBattleNewFrame::m_pThis->SetFlag();
    my<Player_HeroGrowth>()->ClearDefensiveHeroAddExpMap();
    const std::vector<i32> heroes = UserLocalData::s_pInstance->GetFreeHeroIds(ULD_CLEAN_HERO);
    MSG_REQUEST_INSTANCECLEAN request{.battle = battle};
    request.heroes(heroes);
    send(request, answeredBy<1855>);
}

RESP_TO(1831, RespInstanceInfo, Player_Defence, Server_RespInstanceInfo);
RESP_TO(1834, RespInstanceStatus, DefendsiveBattleWatchFrame, RespInstanceStatus);
RESP_TO(1836, RespInstanceReward, DefendsiveBattleWatchFrame, RespInstanceReward);
HANDLER(1839, RespInstanceRank, MSG_RESP_INSTANCE_RANK) {
    // Only the first page of the overall ranking also refreshes the top places on the defence
    // screen. Page 1 of the same ranking goes to the ranking screen alone.
    if (m->ranking == Instance_All && !m->page) DefensiveBattleNewFrame::m_pThis->RefreshTops(m);
    DefensiveBattleRankFrame::m_pThis->AppendRankItem(m);
}

// Marks a trial whose start is still unanswered; 1843 ends that state.
constexpr E_PendingBattle Pending_Trial{35};
static const BattleAnswers s_cityDefenceBattle({Pending_DefensiveBattle}, {1853});
static const BattleAnswers s_trialBattle({Pending_Trial}, {1843});

// Call it only once the server has agreed. Clearing the lost soldiers keeps losses from before out
// of the new battle.
static void begin(Player_ModeBattles::E_Defence kind) {
    my<Player_ModeBattles>()->CreateDefensiveBattle(kind);
    my<Player>()->ClearLostSoldier();
}

HANDLER(1853, RespInstanceStart, MSG_RESP_INSTANCE_START) {
    DefensiveBattleNewFrame::m_pThis->ClearFlag();
    // Comes before the test of `result`, so that a refusal also frees the player for another
    // attack.
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (m->result) return;
    DefensiveBattleNewFrame::m_pThis->Close(false);
    begin(Player_ModeBattles::Defence_Monsters);
}
HANDLER(1855, RespInstanceClean, MSG_RESP_INSTANCE_CLEAN) {
    DefensiveBattleNewFrame::m_pThis->ClearFlag();
    my<Player_ModeBattles>()->Server_RespInstanceClean(m);
}

// ---- the trial

void RequestHeroBattleInfo() { sendQuestion<1840, 8>(); }
void RequestStartHeroBattle(int level, int hero) {
    Player_Attack* attack = my<Player_Attack>();
    // Any pending attack blocks a new one, so a double tap sends one request.
    if (attack->GetAttackMode()) return;
    // The mode is set only if sending succeeded; otherwise no answer would come to reset it, and
    // later starts would be blocked.
    if (send(MSG_REQUEST_STARTHEROBATTLE{.level = u16(level), .hero = u16(hero)})) attack->SetAttackMode(Pending_Trial);
}
void RequestHeroBattleHero() { send<1846, 8>(); }
void RequestHeroBattleReward() { sendQuestion<1849, 8>(); }
void RequestHeroInvadeRefresh(bool isPaid, bool isElite) {
    send(MSG_REQUEST_HEROINVADEREFRESH{.isPaid = isPaid, .isElite = isElite});
}

RESP_TO(1841, RespHeroBattleInfo, Player_HeroTrial, Server_RespHeroBattleInfo);
HANDLER(1843, RespHeroBattleStart, MSG_RESP_HERO_INVADE_START) {
    my<Player_Attack>()->SetAttackMode(Pending_None);
    if (m->result) return;
    // Hero and level are taken from the answer, not from what was asked, and are handed over
    // before the battle is created.
    Player_HeroTrial::m_pThis->BeginBattle(m->hero, m->level);
    begin(Player_ModeBattles::Defence_Heroes);
}
HANDLER(1845, RespHeroBattleRank) {}  // no screen shows this ranking
RESP_TO(1848, RespHeroBattleResult, HeroBattleWatchFrame, RespHeroBattleResult);
RESP_TO(1850, RespHeroBattleReward, HeroBattleWatchFrame, RespHeroBattleReward);
RESP_TO(1862, RespHeroInvadeRefresh, Player_HeroTrial, RespHeroInvadeRefresh);
