#include "Classes/Logic/WorldBoss/Player_BossBattles.h"

#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityUnDeadFrame.h"
#include "Classes/UI/WorldBoss/WorldBossBattleReportFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "localdata/UserLocalData.h"

template Player_BossBattles* my();

constexpr auto Battle_WorldBossLegion = E_BattleType(15), Battle_WorldBossUndead = E_BattleType(32);
constexpr auto Pending_WorldBossLegion = E_PendingBattle(11), Pending_WorldBossUndead = E_PendingBattle(32);

bool Player_BossBattles::_prepare(WB_ActivityType activity, E_BattleType battle, E_PendingBattle pending) {
    Player_Attack* attack = my<Player_Attack>();
    if (!WorldBossMgr::m_pThis->CheckChallenge(activity) || attack->GetAttackMode() != Pending_None) return false;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = battle;
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    attack->SetAttackMode(pending);
    return true;
}

void Player_BossBattles::DoRequestWorldBossLegionStart() {
    if (!_prepare(WB_Legion, Battle_WorldBossLegion, Pending_WorldBossLegion)) return;
    if (auto* screen = WorldBossActivityLeaderFrame::m_pThis.Shown()) screen->Close(false);
    RequestWorldBossLegionStart(WBBattle_Legion);
}

void Player_BossBattles::DoRequestWorldBossUnDeadStart() {
    if (!_prepare(WB_Undead, Battle_WorldBossUndead, Pending_WorldBossUndead)) return;
    if (auto* screen = WorldBossActivityUnDeadFrame::m_pThis.Shown()) screen->Close(false);
    RequestWorldBossUnDeadStart(WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes());
}

bool Player_BossBattles::BeginBattle(const MSG_RESP_WORLDBOSS_LEGIONSTART* message) {
    constexpr float FadeOut = 0.3f;
    if (message->kind == WBBattle_One) return true;
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (message->result) return true;
    const bool isLegion = message->kind == WBBattle_Legion;
    my<Player_Battle>()->ClearBattleObj();
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    for (i32 id : isLegion ? UserLocalData::s_pInstance->GetHeroIds(ULD_WORLD_BOSS_HERO)
                           : WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes())
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) army.push_back(hero);
    std::ranges::stable_sort(army, SortHero);
    isLegion ? GetDungePlayer()->Server_RespWorldBossLegionStart(WorldBossMgr::m_pThis->GetInfo().legionBossNo)
             : GetDungePlayer()->Server_RespWorldBossUndeadStart();
    return true;
}

void Player_BossBattles::EndBattle(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message) {
    GameAIManager::Instance()->endBattle();
    SceneBattleProcessor::Instance()->EndBattle();
    if (message->kind != WBBattle_Undead)
        return WorldBossBattleReportFrame::m_pThis->ShowWorldBossBattleResult(message);
    WorldBossUndeadBattleFrame* battle = WorldBossUndeadBattleFrame::m_pThis.Shown();
    if (battle) battle->SetStatus(Sending_Ended);
    const std::vector<i32> heroes = WorldBossUnDeadSelectHeroFrame::m_pThis->GetHeroes();
    Hero* own = heroes.empty() ? nullptr : GetMainPlayer()->GetHeroById(heroes.back());
    UndeadBoss::Visit([&](Hero& boss) { CampBattleReportFrame::m_pThis->ShowUnDeadBattleResult(message, &boss, own); });
    if (battle) battle->Close(true);
}

// ---- spells

static std::map<i32, Player_BossBattles::WorldBossMagic> s_magics;

const std::map<i32, Player_BossBattles::WorldBossMagic>& Player_BossBattles::ResetWorldBossMagicNum() {
    s_magics.clear();
    for (i32 magic : StaticDB::GetWorldBossMagicIds()) s_magics[magic] = {};
    return s_magics;
}

void Player_BossBattles::UsingWorldBossMagic(i32 magic) {
    constexpr int Spell = 5, None = -1;
    const auto found = s_magics.find(magic);
    if (found == s_magics.end()) return;
    found->second.uses -= found->second.uses > 0;
    RequesBattleLosing(Spell, magic, None);
}
