#include "battle/SceneBattleProcessor.h"

#include "battle/BattleShow.h"
#include "battle/SceneBattleInterface.h"

static SceneBattleInterface* bridge() { return SceneBattleInterface::Instance(); }
static GameBattlePlayer* video() { return GameBattlePlayer::Instance(); }

SceneBattleProcessor::SceneBattleProcessor() { Reset(); }

void SceneBattleProcessor::Reset() {
    gameState = 0;
    protectorsEnabled = false;
    m_buildingHP = m_destroyedHP = 0;
    m_cityCenterDestroyed = isWiderEnd = m_checkFinish = false;
    m_stopCount = 0;
    m_frame = 0;
    m_timeLimit = 180;
    m_towers.Reset();
    energyBalls.Reset(nullptr);
    ClearRobResource();
    bridge()->InitFinishFlag(0);
}

void SceneBattleProcessor::ClearRobResource() {
    m_robbedMoney.clear();
    m_robbedCrystal.clear();
}

// ---- the clock that ends a battle

void SceneBattleProcessor::SetBattleBegin() {
    constexpr u16 Latest = 900;
    if (m_beginFrame == NotBegun) m_beginFrame = std::min(m_frame, Latest);
}

u32 SceneBattleProcessor::GetBattleTimeMS() const {
    constexpr u32 Patience = 30000;
    if (m_beginFrame == NotBegun) return m_time <= Patience ? 0 : m_time - Patience;
    return m_time - m_beginFrame % 3 * 33 - m_beginFrame / 3 * 100;
}

void SceneBattleProcessor::SetMaxBattleTime(u16 seconds) {
    constexpr u16 Unchanged = 65535;
    if (seconds != Unchanged) m_timeLimit = seconds;
}

// ---- one frame

static bool isRecorded(E_Game_State state) {
    return state == State_AttackCity || state == State_AttackCityType19 || state == State_AttackCityType21 ||
           state == State_FlamePlunder2;
}

void SceneBattleProcessor::Run() {
    constexpr u16 LastFrame = 65535;
    if (!gameState || m_frame == LastFrame) return;
    if (isRerun && !bridge()->test(m_frame)) {
        bridge()->FinishAttack();
        return bridge()->EndBattle();
    }
    NextRandomize();
    NextFPS();
    video()->ResetIndexGuid();
    video()->SetCurrFPS(m_frame);
    policy.ClearDeletedNode();

    const bool decides = !m_stopCount && m_frame % 6 == 0;
    if (decides) bridge()->CheckMagicTouch();
    bridge()->AddFPS();
    magic.UpdateCurrTime(m_time);
    magic.UpdateMagic();
    region.Walk();
    energyBalls.DealEnergyBall();
    m_towers.BarbetteFly();
    if (decides) Process();
    bridge()->SendFPS();
    bridge()->CheckFinishFlag();
    if (m_stopCount) HumanBattleStop();

    if (!isRecorded(state()))
        video()->ClearBattleMsg();
    else if (m_frame % 150 == 0 && bridge()->IsBattleVideo())
        video()->PackageBattleMsg(m_frame);
}

// Soldiers and heroes take turns in who begins.
void SceneBattleProcessor::Process() {
    policy.ClearAlertFoeman();
    TrapBomb();
    m_towers.FortificationAI(Camp_Defender);
    const bool barracksFirst = region.stage.randGet(2);
    barracksFirst ? BarrackAlert() : HeroAlert();
    AttackerRun(policy.GetHumanList(Camp_Attacker));
    AttackerRun(policy.GetHeroList(Camp_Attacker));
    barracksFirst ? HeroAlert() : BarrackAlert();
    PetRun();
    magic.Update();
    if (policy.DealDeletedObject(m_frame)) AttackerNone();
    if (std::exchange(m_checkFinish, false)) bridge()->CheckFinishAttack();
    if (BattleOvertime() || isDecided()) m_stopCount = 1;
}

// ---- the end

enum E_EndRule : u8 {
    End_ByTime,  // or by the mode
    End_Buildings,
    End_Defence,  // buildings and defenders
    End_OneSide,  // either
    End_Defenders,
    End_DefenceOrAttackers,
    End_TeamDefend,  // these three: or the attackers, once all their waves have come
    End_WorldBoss,
    End_GuildDefend,
    End_FirstHero
};

struct StateEnd {
    E_Game_State state;
    E_EndRule rule;
};
static constexpr StateEnd s_ends[] = {
    {State_AttackCity, End_Buildings},
    {State_AllianceBoss, End_Buildings},
    {State_DefensiveBattle, End_Buildings},
    {State_DefensiveBattle2, End_Buildings},
    {State_AttackCityType5, End_Buildings},
    {State_AttackCityType12, End_Buildings},
    {State_WorldBossLegion, End_Buildings},
    {State_AttackCityType19, End_Buildings},
    {State_CampBoss, End_Buildings},
    {State_AttackCityType21, End_Buildings},
    {State_AttackCityType30, End_Buildings},
    {State_DungeonSideBattle, End_Buildings},
    {State_DungeonSideBattle2, End_Buildings},
    {State_Dungeon, End_Buildings},
    {State_CampDungeon, End_Defence},
    {State_DungeonSideBattle3, End_Defence},
    {State_FlamePlunder, End_Defence},
    {State_FlamePlunder2, End_Defence},
    {State_TorchBattle, End_OneSide},
    {State_SandTableBattle, End_OneSide},
    {State_SandTablePvp, End_OneSide},
    {State_SandTableBoss, End_OneSide},
    {State_BestOfThree, End_OneSide},
    {State_TerritoryWatch, End_OneSide},
    {State_ChampionshipWatch, End_OneSide},
    {State_AllianceCityBoss, End_OneSide},
    {State_GuildWarReport, End_OneSide},
    {State_SeasonBattle, End_OneSide},
    {State_PvpReport, End_OneSide},
    {State_HolyThemeBattle, End_OneSide},
    {State_EnemyThemeBattle, End_OneSide},
    {State_NgbBuildingBattle, End_OneSide},
    {State_BoardGameBattle, End_OneSide},
    {State_TerritorialAttack, End_OneSide},
    {State_InfinityRealmBattle, End_OneSide},
    {State_RedChallenge, End_Defenders},
    {State_SandTableBoss2, End_Defenders},
    {State_EmergencyBoss, End_Defenders},
    {State_TeamDungeon, End_DefenceOrAttackers},
    {State_TeamDefendBattle, End_TeamDefend},
    {State_WorldBossBattle, End_WorldBoss},
    {State_GuildDefend, End_GuildDefend},
    {State_WorldBossUndead, End_FirstHero},
};

static E_EndRule endOf(E_Game_State state, bool isWider) {
    const auto found = std::ranges::find(s_ends, state, &StateEnd::state);
    if (found == std::end(s_ends)) return End_ByTime;
    const bool isDungeon =
        state == State_DungeonSideBattle || state == State_DungeonSideBattle2 || state == State_Dungeon;
    return isDungeon && isWider ? End_Defence : found->rule;
}

bool SceneBattleProcessor::isDecided() {
    const auto noBuildings = [&] { return !policy.GetBuildingNum(Camp_Defender, true); };
    const auto noDefenders = [&] { return !policy.GetObjectNum(Camp_Defender); };
    const auto noAttackers = [&] { return !policy.GetObjectNum(Camp_Attacker); };
    switch (endOf(state(), isWiderEnd)) {
        case End_Buildings:
            return noBuildings();
        case End_Defence:
            return noBuildings() && noDefenders();
        case End_OneSide:
            return noAttackers() || noDefenders();
        case End_Defenders:
            return noDefenders();
        case End_DefenceOrAttackers:
            return (noBuildings() && noDefenders()) || noAttackers();
        // What these three ask for also sends the waves.
        case End_TeamDefend:
            return noBuildings() || (bridge()->CheckTeamDefendFrame(m_frame) && noAttackers());
        case End_WorldBoss:
            return (noBuildings() && noDefenders()) || (bridge()->CheckWBLegionMonsterFrame(m_frame) && noAttackers());
        case End_GuildDefend:
            return noBuildings() || (bridge()->CheckGuildDefendFrame(m_frame) && noAttackers());
        case End_FirstHero:
            return !GetAttackHeroList().empty() && GetAttackHeroList().front()->GetIsDead();
        default:
            return false;
    }
}

// The world moves on for a moment before the mode is told.
void SceneBattleProcessor::HumanBattleStop() {
    constexpr int LastMoment = 10;  // frames
    if (++m_stopCount <= LastMoment) return;
    if (state() == State_DefensiveBattle || state() == State_DefensiveBattle2 || state() == State_TeamDefendBattle)
        bridge()->RequestFinishBattle();
    else if (state() == State_TorchBattle)
        bridge()->FlameBattleEnd();
    else
        bridge()->FinishAttack();
    if (isRecorded(state()) && state() != State_FlamePlunder2 && bridge()->IsBattleVideo())
        video()->PackageBattleMsg(-1);
    bridge()->EndBattle();
}

void SceneBattleProcessor::EndBattle() {
    if (isRecorded(state()) && (bridge()->IsBattleVideo() || bridge()->IsBattleVideoEnd())) {
        if (state() == State_FlamePlunder2) {
            const MSG_REQUEST_BATTLE_STATIC totals = magic.total.GetTotalMsg(0);
            if (totals.attackerCount || totals.defenderCount) video()->PushTotalMsg(totals);
        }
        video()->PackageBattleMsg(-1);
    } else {
        video()->Reset();
    }
    energyBalls.DestroyVortex();
    Reset();
    m_plunderScale = 0;
    m_league = {};
    isRerun = false;
    IBaseProcessor::EndBattle(false);
}

void SceneBattleProcessor::BattleTotalStatic(BattleTotal& total) { bridge()->BattleTotalStatic(total); }

// ---- the video

void SceneBattleProcessor::StartREC() {
    static constexpr E_Game_State WithoutVideo[] = {
        State_DungeonSideBattle, State_AllianceBoss,    State_DungeonSideBattle2, State_WorldBossLegion,
        State_Dungeon,           State_MultiPve,        State_RedChallenge,       State_GuildWarReport,
        State_SandTableBoss2,    State_WorldBossUndead, State_EmergencyBoss};
    if (std::ranges::count(WithoutVideo, state()) || !video()->SetStartREC()) return;
    const std::set<u16> moved = video()->TakeMovedObjects();
    const auto note = [&](CBaseObject* object) {
        if (!moved.contains(object->primaryID)) return;
        const Kq_Point_ at = region.stage.GetNodeCellPostion(object), end = object->GetMoveTargetCellId();
        MSG_BATTLE_COMMAND_SINGLE* entry = show::command(object, show::Command_Place);
        entry->a = u8(at.x);
        entry->b = u8(at.y);
        if (!object->IsMoving() || end.x < 1) return;
        const Kq_Point_ to = region.stage.GetCellPosition(end.x, end.y);
        entry->c = i8(to.x);
        entry->d = i8(to.y);
    };
    for (const auto& barrack : policy.GetBarrack())
        for (CBaseObject* soldier : policy.GetBarrackSoldiers(Camp_Defender, barrack.first)) note(soldier);
    for (CBaseObject* hero : GetDefendHeroList()) note(hero);
}
