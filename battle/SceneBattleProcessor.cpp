/*
 * Drives a battle frame by frame and settles when it is over. Run advances the clock, the magic
 * and the walking, and on every sixth frame lets Process decide for defenders, attackers and pets.
 * Once Process finds the time up or the aim of the mode reached, it sets m_stopCount; decisions
 * then cease, while movement goes on until HumanBattleStop hands the end to the listener. The
 * rules come from BattleMode, looked up by gameState, so Run does nothing while that is 0, and
 * EndBattle must finish the video before Reset clears it.
 */
#include "battle/SceneBattleProcessor.h"

#include "battle/BattleMode.h"
#include "battle/BattleShow.h"

static GameBattlePlayer* video() { return GameBattlePlayer::Instance(); }

SceneBattleProcessor::SceneBattleProcessor(bool isCardBattle)
    : listener(s_makeListener()), m_towers(this, isCardBattle) {
    Reset();
}

// With gameState at 0, Run idles and IsEnd is true until a state is set again. The limit goes back
// to three minutes, so SetMaxBattleTime has to be called afterwards.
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
    listener->InitFinishFlag(0);
}

void SceneBattleProcessor::ClearRobResource() {
    m_robbedMoney.clear();
    m_robbedCrystal.clear();
}

// ---- the clock that ends a battle

void SceneBattleProcessor::SetBattleBegin() {
    constexpr u16 Latest = 900;
    // The first call counts; attackers who join later don't move the start. Frame 900 is second
    // 30, where GetBattleTimeMS starts counting by itself, so an attacker who joins after that
    // doesn't set the clock back.
    if (m_beginFrame == NotBegun) m_beginFrame = std::min(m_frame, Latest);
}

// For a start in frame 100 the time before it is 33 * 100 + 1 * 33 = 3333 ms. Without a start the
// result stays 0 up to 30000 ms, and at 45000 ms it is 15000.
u32 SceneBattleProcessor::GetBattleTimeMS() const {
    constexpr u32 Patience = 30000;
    if (m_beginFrame == NotBegun) return m_time <= Patience ? 0 : m_time - Patience;
    // Three frames take a tenth of a second, of which the last one takes 34 ms.
    return m_time - m_beginFrame % 3 * 33 - m_beginFrame / 3 * 100;
}

void SceneBattleProcessor::SetMaxBattleTime(u16 seconds) {
    constexpr u16 Unchanged = 65535;
    if (seconds != Unchanged) m_timeLimit = seconds;
}

// ---- one frame

static bool isRecorded(E_Game_State state) { return BattleMode::Of(state).recording != Recording_None; }

void SceneBattleProcessor::Run() {
    constexpr u16 LastFrame = 65535;
    if (!gameState || m_frame == LastFrame) return;
    if (isRerun && !listener->test(m_frame)) {
        listener->FinishAttack();
        return listener->EndBattle(*this);
    }
    NextRandomize();
    NextFPS();
    video()->ResetIndexGuid();
    video()->SetCurrFPS(m_frame);
    policy.ClearDeletedNode();

    // Decisions fall on every sixth frame, five times a second, and end once the stop count runs.
    // The value is taken before Process, which may itself set m_stopCount in this frame.
    const bool decides = !m_stopCount && m_frame % 6 == 0;
    if (decides) listener->CheckMagicTouch();
    listener->AddFPS();
    magic.UpdateCurrTime(m_time);
    magic.UpdateMagic();
    region.Walk();
    energyBalls.DealEnergyBall();
    m_towers.BarbetteFly();
    if (decides) Process();
    listener->SendFPS();
    listener->CheckFinishFlag();
    if (m_stopCount) HumanBattleStop();

    if (!isRecorded(state()))
        video()->ClearBattleMsg();
    else if (m_frame % 150 == 0 && listener->IsBattleVideo())
        video()->PackageBattleMsg(m_frame);
}

// Chance decides each frame whether barracks or heroes of the defenders act first.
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
    if (std::exchange(m_checkFinish, false)) listener->CheckFinishAttack();
    if (BattleOvertime() || isDecided()) m_stopCount = 1;
}

// ---- the end

static E_EndRule endOf(E_Game_State state, bool isWider) {
    const BattleRules& mode = BattleMode::Of(state);
    return mode.isCampaign && isWider ? End_Defence : mode.end;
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
        // The function that the next three ask also sends the waves.
        case End_TeamDefend:
            // The order matters: the frame function must be asked while attackers still live, or
            // the waves would wait for their death, so noAttackers comes after it. Once the
            // buildings are gone it isn't asked any more.
            return noBuildings() || (listener->CheckTeamDefendFrame(m_frame) && noAttackers());
        case End_WorldBoss:
            return (noBuildings() && noDefenders()) || (listener->CheckWBLegionMonsterFrame(m_frame) && noAttackers());
        case End_GuildDefend:
            return noBuildings() || (listener->CheckGuildDefendFrame(m_frame) && noAttackers());
        case End_FirstHero:
            // An empty list decides nothing, so the battle doesn't end before the first hero has
            // joined.
            return !GetAttackHeroList().empty() && GetAttackHeroList().front()->GetIsDead();
        default:
            return false;
    }
}

// The battle goes on for a moment before the mode is told of its end.
void SceneBattleProcessor::HumanBattleStop() {
    constexpr int LastMoment = 10;  // frames
    // Process leaves the count at 1 and Run calls this in the same frame, so the tenth call
    // reaches 11 and passes: decided in frame 600, the battle ends in frame 609.
    if (++m_stopCount <= LastMoment) return;
    if (BattleMode::Of(state()).asksForEnd)
        listener->RequestFinishBattle();
    else if (BattleMode::Of(state()).endsOnServer)
        listener->FlameBattleEnd();
    else
        listener->FinishAttack();
    const E_Recording recording = BattleMode::Of(state()).recording;
    if (recording != Recording_None && recording != Recording_HolyFire && listener->IsBattleVideo())
        video()->PackageBattleMsg(-1);
    listener->EndBattle(*this);
}

void SceneBattleProcessor::EndBattle() {
    if (isRecorded(state()) && (listener->IsBattleVideo() || listener->IsBattleVideoEnd())) {
        if (BattleMode::Of(state()).recording != Recording_City) {  // other replays tell what each hero did
            const MSG_REQUEST_BATTLE_STATIC totals = magic.total.GetTotalMsg(0);
            if (totals.attackerCount || totals.defenderCount) video()->PushTotalMsg(totals);
        }
        video()->PackageBattleMsg(-1);
    } else {
        video()->Reset();
    }
    energyBalls.DestroyVortex();
    // Must follow the video part, which still needs gameState. Reset doesn't touch the plunder
    // scale, the league bonus or isRerun, so they are cleared here one by one.
    Reset();
    m_plunderScale = 0;
    m_league = {};
    isRerun = false;
    IBaseProcessor::EndBattle(false);
}

void SceneBattleProcessor::BattleTotalStatic(BattleTotal& total) { listener->BattleTotalStatic(total); }

// ---- the video

void SceneBattleProcessor::StartREC() {
    if (!BattleMode::Of(state()).isFilmed || !video()->SetStartREC()) return;
    const std::set<u16> moved = video()->TakeMovedObjects();
    const auto note = [&](CBaseObject* object) {
        if (!moved.contains(object->primaryID)) return;
        const Kq_Point_ at = region.stage.GetNodeCellPostion(object), end = object->GetMoveTargetCellId();
        MSG_BATTLE_COMMAND_SINGLE* entry = show::command(object, show::Command_Place);
        entry->a = u8(at.x);
        entry->b = u8(at.y);
        // A standing object gets its place alone; c and d are filled for one that is walking to a
        // known end.
        if (!object->IsMoving() || end.x < 1) return;
        const Kq_Point_ to = region.stage.GetCellPosition(end.x, end.y);
        entry->c = i8(to.x);
        entry->d = i8(to.y);
    };
    for (const auto& barrack : policy.GetBarrack())
        for (CBaseObject* soldier : policy.GetBarrackSoldiers(Camp_Defender, barrack.first)) note(soldier);
    for (CBaseObject* hero : GetDefendHeroList()) note(hero);
}
