#include "Classes/Logic/WorldBoss/Player_BossBattles.h"

#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/WorldBoss/WorldBossActivityLeaderFrame.h"
#include "Classes/UI/WorldBoss/WorldBossBattleReportFrame.h"
#include "localdata/UserLocalData.h"

template Player_BossBattles* my();

void Player_BossBattles::DoRequestWorldBossLegionStart() {
    const WorldBossMgr* event = WorldBossMgr::m_pThis;
    Player_Attack* attack = my<Player_Attack>();
    if (!event->CheckChallenge(WB_Legion) || attack->GetAttackMode() != Pending_None) return;
    attack->_prepareAttack(GetDungePlayer());
    g_BattleType = Battle_WorldBossLegion;
    if (auto* screen = WorldBossActivityLeaderFrame::m_pThis.Shown()) screen->Close(false);
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    RequestWorldBossLegionStart(WBBattle_Legion);
    attack->SetAttackMode(Pending_WorldBossLegion);
}

bool Player_BossBattles::BeginBattle(const MSG_RESP_WORLDBOSS_LEGIONSTART* message) {
    constexpr float FadeOut = 0.3f;
    if (message->kind != WBBattle_Legion) return true;
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    if (message->result) return true;
    my<Player_Battle>()->ClearBattleObj();
    std::vector<Hero*>& army = my<Player_Battle>()->GetBattleHeroes();
    for (i32 id : UserLocalData::s_pInstance->GetHeroIds(ULD_WORLD_BOSS_HERO))
        if (Hero* hero = GetMainPlayer()->GetHeroById(id)) army.push_back(hero);
    std::ranges::stable_sort(army, SortHero);
    GetDungePlayer()->Server_RespWorldBossLegionStart(WorldBossMgr::m_pThis->GetInfo().legionBossNo);
    return true;
}

void Player_BossBattles::EndBattle(const MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT* message) {
    GameAIManager::Instance()->endBattle();
    SceneBattleProcessor::Instance()->EndBattle();
    if (message->kind != WBBattle_Undead) WorldBossBattleReportFrame::m_pThis->ShowWorldBossBattleResult(message);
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
