#include "Classes/Logic/Battle/BossReports.h"

#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/SceneBattleInterface.h"
#include "battle/TowerDefenceProcessor.h"

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }
static int bossId() { return int(GetDungePlayer()->GetUserId()); }
static CBaseObject* boss(int id) { return battle()->policy.GetBattleBossHero(u16(id)); }

// Battles may strengthen a boss: its hit points are told as if they hadn't. One that lives keeps at least one.
static int scaledHP(const CBaseObject* boss) {
    const i64 now = boss->GetCurrHP(), most = boss->GetMaxHP(), full = boss->backupHP;
    return most == 0 || most == full || now < 1 ? int(now) : std::max(1, int(now * full / most));
}

static void reportAllianceBoss() {
    i64 damage = 0;
    if (battle()->gameState)
        for (const auto& [id, atStart] : GetDungePlayer()->GetBossHPs()) {
            const CBaseObject* object = boss(id);
            damage += std::max(atStart - (object ? scaledHP(object) : 0), 0);
        }
    GetDungePlayer()->SetBossAttackHP(int(damage));
    RequestAttackConsortiaBossHp(damage);
}

static void reportSandTableBoss() {
    DungePlayer* opponent = GetDungePlayer();
    const bool isRunning = battle()->gameState == State_SandTableBoss || battle()->gameState == State_SandTableBoss2;
    if (!isRunning) return RequestSandTableBossHp(opponent->GetBossHP(0));
    const CBaseObject* object = boss(bossId());
    const int left = object ? object->GetCurrHP() : 0;
    RequestSandTableBossHp(left);
    NC::Notify(BossHpChanged, left, int(object ? object->GetMaxHP() : opponent->GetBossMaxHP()));
}

static void reportWorldBossLeader() {
    const CBaseObject* object = battle()->gameState == State_WorldBossLegion ? boss(bossId()) : nullptr;
    const int damage = object ? GetDungePlayer()->GetBossMaxHP() - object->GetCurrHP() : 0;
    RequestWorldBossLeaderAttackHP(damage, battle()->GetRevivalBossNum());
}

static void reportCampBoss() {
    const int most = GetDungePlayer()->GetBossMaxHP();
    const bool isRunning = battle()->gameState == State_CampBoss;
    const CBaseObject* object = isRunning ? boss(bossId()) : nullptr;
    RequestAttackCampBossHp(isRunning ? most - (object ? object->GetCurrHP() : 0) : 0, bossId());
}

struct Left {
    int now = 0, full = 100;
};

static Left defendingBoss() {
    constexpr u8 Boss = 1;
    Left left;
    for (const CBaseObject* object : battle()->GetDefendHeroList())
        if (object->bossClass == Boss) left = {object->GetIsDead() ? 0 : scaledHP(object), object->backupHP};
    return left;
}

static void reportUndeadBoss() {
    const SceneBattleInterface* battles = SceneBattleInterface::Instance();
    std::vector<WBUnDeadBossBallCount> balls;
    for (const auto& [collected, colored] : battles->GetCollectEnergy())
        balls.push_back({{collected.blue, collected.red, colored.blue, 0}});
    const auto energy = battles->GetEnergyData();
    const auto [now, full] = defendingBoss();
    RequestWorldBossUnDeadAttackHP(now, full, energy[0], u16(energy[4]),
                                   WorldBossUndeadBattleFrame::m_pThis->IsHeroDead(), balls);
}

bool ReportBoss(E_Game_State state) {
    switch (state) {
        case State_DefensiveBattle:
        case State_DefensiveBattle2:
        case State_SeasonBattle:
        case State_PvpReport:
        case State_NgbBuildingBattle:
        case State_InfinityRealmBattle:
            return true;  // nothing to tell
        case State_AllianceBoss:
            return reportAllianceBoss(), true;
        case State_SandTableBoss:
        case State_SandTableBoss2:
            return reportSandTableBoss(), true;
        case State_WorldBossBattle:
            return SceneBattleInterface::Instance()->GetWBLegionAttackHP(), true;
        case State_WorldBossLegion:
            return reportWorldBossLeader(), true;
        case State_CampBoss:
            return reportCampBoss(), true;
        case State_TowerDefence: {
            const TowerDefenceProcessor* towers = TowerDefenceProcessor::Instance();
            return RequestTDBattleResult(!towers->GetWinner(), towers->GetMaxWave(), towers->GetBattleTimeMS()), true;
        }
        case State_RedChallenge: {
            const auto [now, full] = defendingBoss();
            return RequestRedChallengeBattleResult(u32(now), u32(full), now == 0), true;
        }
        case State_EmergencyBoss: {
            const auto [now, full] = defendingBoss();
            return RequestEmergencyBossAttackHp(u32(bossId()), u32(now), u32(full)), true;
        }
        case State_WorldBossUndead:
            return reportUndeadBoss(), true;
        default:
            return false;
    }
}
