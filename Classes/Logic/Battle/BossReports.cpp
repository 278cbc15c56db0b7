/*
 * Works out what a battle has done to its boss and passes the result to the request functions of
 * the net handlers. ReportBoss finds the function for a game state in BattleMode and calls it. The
 * functions read the boss from the running battle and his starting values from DungePlayer, so
 * both must still hold this battle's data when the report is made.
 */
#include "Classes/Logic/Battle/BossReports.h"

#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/WorldBoss/WorldBossUndeadBattleFrame.h"
#include "battle/BattleMode.h"
#include "battle/TowerDefenceProcessor.h"

static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }
static int bossId() { return int(GetDungePlayer()->GetUserId()); }
static CBaseObject* boss(int id) { return battle()->policy.GetBattleBossHero(u16(id)); }

// The boss's hit points without the battle's bonuses. A living boss has at least one.
static int scaledHP(const CBaseObject* boss) {
    // Bonuses raise the maximum, so 50 of 200 with a backupHP of 100 gives 50 * 100 / 200 = 25.
    // One point of 300 would round down to 0 and look like a death, hence the lower limit of 1.
    // The test for most == 0 keeps the division from failing.
    const i64 now = boss->GetCurrHP(), most = boss->GetMaxHP(), full = boss->backupHP;
    return most == 0 || most == full || now < 1 ? int(now) : std::max(1, int(now * full / most));
}

void BossReports::AllianceBoss() {
    i64 damage = 0;
    if (battle()->gameState)
        for (const auto& [id, atStart] : GetDungePlayer()->GetBossHPs()) {
            // A boss who is gone counts as having nothing left, so all that he had at the start is
            // damage. One who stands above his starting points adds 0 instead of lowering the sum
            // of the others.
            const CBaseObject* object = boss(id);
            damage += std::max(atStart - (object ? scaledHP(object) : 0), 0);
        }
    GetDungePlayer()->SetBossAttackHP(int(damage));
    RequestAttackConsortiaBossHp(damage);
}

void BossReports::SandTableBoss() {
    DungePlayer* opponent = GetDungePlayer();
    const bool isRunning = battle()->gameState == State_SandTableBoss || battle()->gameState == State_SandTableBossRaid;
    // In any other state the battle has no such boss to read, so the points kept in DungePlayer
    // are sent instead.
    if (!isRunning) return RequestSandTableBossHp(opponent->GetBossHP(0));
    const CBaseObject* object = boss(bossId());
    const int left = object ? object->GetCurrHP() : 0;
    RequestSandTableBossHp(left);
    NC::Notify(BossHpChanged, left, int(object ? object->GetMaxHP() : opponent->GetBossMaxHP()));
}

void BossReports::WorldBossLeader() {
    const CBaseObject* object = battle()->gameState == State_WorldBossLegion ? boss(bossId()) : nullptr;
    const bool stands = object && object->GetCurrHP() > 0;  // his falls are counted apart
    const int damage = stands ? GetDungePlayer()->GetBossMaxHP() - object->GetCurrHP() : 0;
    RequestWorldBossLeaderAttackHP(damage, battle()->GetRevivalBossNum());
}

void BossReports::CampBoss() {
    const int most = GetDungePlayer()->GetBossMaxHP();
    const bool isRunning = battle()->gameState == State_CampBoss;
    const CBaseObject* object = isRunning ? boss(bossId()) : nullptr;
    // A missing boss counts as fully beaten, but only while this mode runs; otherwise the damage
    // is 0.
    RequestAttackCampBossHp(isRunning ? most - (object ? object->GetCurrHP() : 0) : 0, bossId());
}

struct Left {
    int now = 0, full = 100;
};

// The boss may be an ordinary hero, who is found by number 1.
static Left defendingBoss() {
    constexpr u8 Boss = 1;
    Left left;
    for (const CBaseObject* object : battle()->GetDefendHeroList())
        if (object->bossClass == Boss || object->key == Boss)
            left = {object->GetIsDead() ? 0 : scaledHP(object), object->backupHP};
    return left;
}

void BossReports::UndeadBoss() {
    const SceneBattleInterface* battles = SceneBattleInterface::Instance();
    std::vector<WBUnDeadBossBallCount> balls;
    for (const auto& [collected, colored] : battles->GetCollectEnergy())
        balls.push_back({{collected.blue, collected.red, colored.blue, 0}});
    const auto energy = battles->GetEnergyData();
    const auto [now, full] = defendingBoss();
    RequestWorldBossUnDeadAttackHP(now, full, energy[0], u16(energy[4]),
                                   u8(WorldBossUndeadBattleFrame::m_pThis->IsHeroDead()), balls);
}

void BossReports::Legions() { SceneBattleInterface::Instance()->GetWBLegionAttackHP(); }

void BossReports::RedChallenge() {
    const auto [now, full] = defendingBoss();
    RequestRedChallengeBattleResult(u32(now), u32(full), now == 0);
}

void BossReports::EmergencyBoss() {
    DungePlayer* opponent = GetDungePlayer();
    const auto [now, full] = defendingBoss();
    // Converts the battle's share to the scale of GetBossMaxHP: 30 of 120 with a maximum of 1000
    // leaves 250, so a boss who began with 400 has lost 150. The request below sends the pair from
    // the battle, not this result.
    const i64 left = i64(now) * opponent->GetBossMaxHP() / std::max(full, 1);
    opponent->SetBossAttackHP(int(std::max<i64>(opponent->GetBossHP(0) - left, 0)));
    RequestEmergencyBossAttackHp(u32(bossId()), u32(now), u32(full));
}

void BossReports::Towers() {
    const TowerDefenceProcessor* towers = TowerDefenceProcessor::Instance();
    RequestTDBattleResult(!towers->GetWinner(), towers->GetMaxWave(), towers->GetBattleTimeMS());
}

bool ReportBoss(E_Game_State state) {
    const auto report = BattleMode::Of(state).report;
    // BossReports::Nothing is a real function, so its modes count as reported; only a row without
    // a function gives false.
    if (report) report();
    return report;
}
