/*
 * Sends monsters onto the roads, walks them along and decides how the battle ends. After Reset,
 * SetMonsterWave files the ordinary waves by frame. RefreshMonster sends those that are due, and
 * each new monster gets an entry in m_walkers, by which MonsterWalk leads it on. Arrivals and
 * losses change m_number, which CheckWinner weighs together with m_failNum, the schedule and the
 * clock. Super bosses and called monsters join the same schedule later, with negated wave numbers
 * so that they don't begin a wave.
 */
#include "battle/EndlessMonster.h"

#include "Classes/DBC/Find.h"
#include "battle/BattleShow.h"
#include "battle/EndlessTowerProcessor.h"

using Tower = T_EndlessTowerInfo;

void EndlessMonster::Reset() {
    m_tower = nullptr;
    m_journeyBoss = nullptr;
    m_schedule.clear();
    // True from the start, or CheckWinner would find an empty road before the first wave and call
    // the battle cleared.
    m_hasMore = true;
    m_walkers.clear();
    m_wave = m_number = m_failNum = 0;
    m_bossId = 0;
    m_boss = Boss_None;
    m_called = 0;
    m_winner = Winner_None;
    m_isFinished = false;
}

// ---- the schedule

static u16 anyOf(int group, KqRandom& dice) {
    // An unknown or empty group gives 0 without a draw, so the dice stay where they were.
    const std::vector<u16>* all = EndlessTowerConfig::GetEndlessGroup(group);
    return all && !all->empty() ? (*all)[size_t(dice.randGet(int(all->size())))] : 0;
}

void EndlessMonster::schedule(Wave wave, int frame, u16 monster) {
    wave.startFrame = frame;
    wave.monsterId = monster;
    m_schedule[frame].push_back(wave);
}

void EndlessMonster::SetMonsterWave(const Tower* tower) {
    constexpr u8 Boss = 5;
    m_tower = tower;
    m_schedule.clear();
    for (const auto& [id, wave] : tower->waves) {
        // Negative numbers mark waves that wait for SuperBoss or Challenge.
        if (wave.waveNum < 0) continue;
        const bool isDrawn = m_battle.IsJourney();
        const u16 monster = isDrawn ? anyOf(wave.monsterId, m_battle.journeyDice) : wave.monsterId;
        // A tower's entry without a monster keeps m_hasMore true, so the battle can't be cleared
        // before its frame.
        if (monster || !isDrawn) schedule(wave, wave.startFrame, monster);  // 0: only its time counts
    }
    m_called = 0;
    if (tower->wavesOf(Tower::Called).empty()) m_called.reset();
    if (!tower->wavesOf(Tower::SuperBoss).empty()) m_boss = Boss_Awaited;
    m_failNum = tower->failNum;
    if (m_battle.IsJourney())
        m_journeyBoss = EndlessTowerConfig::GetJourneyChallengePara(m_battle.GetEndlessDiff(), Boss);
}

// One entry of the schedule a frame: a late one is left out and delays the next, which may then be late, too.
void EndlessMonster::RefreshMonster() {
    const int now = m_battle.GetCurrFPS();
    if (m_schedule.empty() || m_schedule.begin()->first > now) return;
    const int frame = m_schedule.begin()->first;
    // A copy, since the loop can add to m_schedule, even to this very frame.
    const std::vector<Wave> due = frame == now ? m_schedule.begin()->second : std::vector<Wave>();
    for (Wave wave : due) {
        if (!send(wave)) break;
        if (!wave.copyCount) continue;
        --wave.copyCount;
        // With copyCount 2 and copyInterval 30, a wave sent at frame 100 comes again at 130 and
        // 160. Without an interval no copies follow.
        if (wave.copyInterval > 0) schedule(wave, now + wave.copyInterval, wave.monsterId);
    }
    m_schedule.erase(frame);
    m_hasMore = !m_schedule.empty();
}

bool EndlessMonster::begin(const Wave& wave) {
    m_wave = wave.waveNum;
    m_battle.UpdateWave(m_wave);
    CheckWinner(false, true);
    if (m_isFinished) return false;
    if (m_journeyBoss && m_journeyBoss->para == m_battle.GetWavesStarted()) {
        JourneySuperBoss();
        m_battle.SetMaxBattleTime(u16(m_journeyBoss->code + m_battle.GetBattleTime()));
        m_battle.listener->UpdateBossWarn(m_journeyBoss->code);
    }
    return true;
}

bool EndlessMonster::send(const Wave& wave) {
    const Road* road = EndlessTowerConfig::GetRoad(wave.roadId);
    // Tested before begin, so that an entry without a monster or a usable road doesn't start its
    // wave.
    if (!wave.monsterId || !road || road->size() < 2) return false;
    if (wave.waveNum > m_wave && !begin(wave)) return false;

    const auto& [kind, a, b] = wave.startPos;
    SceneStage& stage = m_battle.region.stage;
    Kq_Point_ cell = road->front();
    size_t next = 1;
    // Draws a stretch between two neighbouring road points, then a cell on it: between y 2 and y 6
    // one from 2 to 5, in either direction. Stretches must run straight along x or y.
    if (kind == 1 && !a) {  // anywhere on the road
        const auto i = size_t(stage.randGet(int(road->size()) - 1));
        const Kq_Point_ from = (*road)[i], to = (*road)[i + 1];
        const auto between = [&](i16 p, i16 q) { return i16(std::min(p, q) + stage.randGet(std::abs(p - q))); };
        cell = from.x == to.x ? Kq_Point_{from.x, between(from.y, to.y)} : Kq_Point_{between(from.x, to.x), from.y};
        next = i + 1;
    } else if (kind) {
        // Here kind is itself the x of the cell, a its y, and b the index of the road cell to walk
        // to next.
        cell = {kind, a};
        next = b;
    }
    const Kq_Point_ at = stage.GetMapPositionByCell(cell.x, cell.y, true);
    Kq_TowerHero_Data data{};
    data.baseId = wave.monsterId;
    data.id = wave.id;
    data.attributeWave = u16(wave.wave);
    data.kind = m_battle.GetEndlessMode();
    data.level = 1;
    CBaseSoldier* monster =
        m_battle.listener->CreateTowerMonster(m_battle, data, {at.x, at.y, Camp_Attacker, u8(next), 0, 0});
    if (monster) enter(monster, wave, *road, next);
    return true;
}

void EndlessMonster::enter(CBaseSoldier* monster, const Wave& wave, const Road& road, size_t next) {
    monster->talent = wave.id;
    // Must come before MonsterPath, which looks the walker up. Entries stay until Reset, so a
    // reused id overwrites the old one.
    m_walkers[monster->primaryID] = {&road, next};
    count(monster, monster->towerStar);
    MonsterPath(monster);
}

// ---- on their way

void EndlessMonster::MonsterPath(CBaseSoldier* monster) {
    const auto found = m_walkers.find(monster->primaryID);
    if (found == m_walkers.end() || !found->second.next || !monster->GetCanMove() || !monster->baseMoveSpeed) return;
    Walker& walker = found->second;
    // Hands over only as many cells as the monster has room for; MonsterWalk brings the rest. On a
    // road of 5 cells next rises from 1 to 5 and then becomes 0.
    while (walker.next < walker.road->size() && monster->HasRoom()) {
        const Kq_Point_ cell = (*walker.road)[walker.next++];
        show::step(monster, m_battle.region.stage.GetMapPositionByCell(cell.x, cell.y, true));
    }
    if (walker.next >= walker.road->size()) walker.next = 0;
}

void EndlessMonster::MonsterWalk() {
    for (CBaseObject* object : ObjectList(m_battle.policy.GetHeroList(Camp_Attacker))) {
        auto* monster = static_cast<CBaseSoldier*>(object);
        if (!monster->GetCanMove() || !monster->getAction()) continue;
        if (monster->IsMoving() && !show::makeRoom(monster)) continue;
        MonsterPath(monster);
        if (monster->GetMoveTargetCellId() == CBaseObject::NoPoint) MonsterReclaim(monster);
    }
}

// At the end of the road most monsters walk it again.
void EndlessMonster::MonsterReclaim(CBaseSoldier* monster) {
    const auto found = m_walkers.find(monster->primaryID);
    if (found == m_walkers.end()) return;
    if (!monster->towerValue) {
        // Not 0, which would mean that the monster already knows its whole way.
        found->second.next = 1;
        return MonsterPath(monster);
    }
    Lose(monster);
    monster->SetCurrHP(0);
    monster->spell.ModifyRenasceneTimes_();
    m_battle.policy.FreeBattleSort(monster);
    m_battle.listener->RemoveMonster(monster);
}

// Clearing towerStar makes a second call take off nothing: 7 on the road less 2 gives 5, and the
// next call subtracts 0.
void EndlessMonster::Lose(CBaseSoldier* monster) {
    count(monster, -monster->towerStar);
    monster->towerStar = 0;
}

void EndlessMonster::count(const CBaseSoldier* monster, int by) {
    // The boss is known by his baseId. He needs a towerStar of at least 1, or his loss isn't below
    // zero and goes unnoticed here.
    if (by < 0 && m_bossId && monster->baseId == m_bossId) {
        m_bossId = 0;
        m_boss = Boss_Gone;
    }
    m_number += by;
    m_battle.UpdateMonsterNumber(m_number, by < 0 ? monster->race : 0);
}

// ---- the end

void EndlessMonster::CheckWinner(bool forced, bool atWaveStart) {
    if (m_isFinished) return;
    const auto finish = [this](u8 winner) {
        m_winner = winner;
        m_isFinished = true;
    };
    // In an unfinished battle m_winner is set only while the super boss stage runs; giving up then
    // yields 10 instead of 1.
    if (forced) {
        if (m_winner == Winner_None) return finish(Winner_Left);
        return finish(m_winner == Winner_Cleared && m_boss >= Boss_Here ? u8(Winner_LeftBoss) : m_winner);
    }
    const bool isCrowded = m_number >= m_failNum;
    if (m_boss == Boss_Gone) return finish(Winner_Boss);
    // With the boss there, crowding alone doesn't end the battle. When the time is over it decides
    // between 1, kept from the cleared waves, and 2.
    if (m_boss == Boss_Here) {
        if (m_battle.BattleOvertime()) finish(isCrowded ? m_winner : u8(Winner_BossTime));
        return;
    }
    // With m_failNum at 20, 20 monsters at the start of a wave mean defeat, and 19 don't. Between
    // waves only a cleared road or the clock counts.
    if (atWaveStart) {
        if (isCrowded) m_winner = Winner_Crowded;
    } else if (!m_hasMore && !m_number) {
        m_winner = Winner_Cleared;
    } else if (m_battle.BattleOvertime()) {
        m_winner = Winner_Time;
    }
    if (m_winner == Winner_None) return;
    m_called.reset();
    if (m_winner != Winner_Cleared || m_boss != Boss_Awaited) return finish(m_winner);
    SuperBoss();
    m_battle.SetMaxBattleTime(u16(m_tower->superTime + m_battle.GetBattleTime()));
    m_battle.listener->UpdateBossWarn(m_tower->superTime);
}

// ---- super bosses

void EndlessMonster::SuperBoss() {
    constexpr i16 Himself = -1;  // the boss's own wave number; the other monsters come with him
    for (const Wave* wave : m_tower->wavesOf(Tower::SuperBoss)) {
        schedule(*wave, wave->startFrame + m_battle.GetCurrFPS(), wave->monsterId);
        if (wave->waveNum == Himself) m_bossId = wave->monsterId;
    }
    // Set before he arrives, so that the road, which is still empty, isn't judged as cleared
    // again.
    m_boss = Boss_Here;
}

void EndlessMonster::JourneySuperBoss() {
    constexpr u8 Boss = 5;
    constexpr u32 Seed = 5000;
    const std::vector<Wave>* waves = EndlessTowerConfig::GetJourneyChallenge(m_battle.GetEndlessDiff(), Boss);
    if (!waves) return;
    KqRandom dice;
    // Dice of their own, seeded by the journey: the same seed draws the same monsters, and
    // journeyDice isn't moved on.
    dice.randomize(m_battle.journey.seed + Seed);
    for (Wave wave : *waves) {
        const u16 monster = anyOf(wave.monsterId, dice);
        if (!monster) continue;
        wave.waveNum = i16(-wave.waveNum);
        schedule(wave, wave.startFrame + m_battle.GetCurrFPS(), monster);
    }
}

// ---- monsters that the player calls. Once all waves have come, an empty road ends the battle even if some are due.

bool EndlessMonster::Challenge() {
    if (!m_tower || !m_called) return false;
    const int number = ++*m_called;
    bool hasMore = false;
    for (const Wave* wave : m_tower->wavesOf(Tower::Called)) {
        // The delay is copyInterval, not startFrame. With called waves -1 and -2, the first call
        // schedules -1, the second schedules -2 and closes m_called, and a third returns false.
        if (-wave->waveNum == number) schedule(*wave, wave->copyInterval + m_battle.GetCurrFPS(), wave->monsterId);
        hasMore |= -wave->waveNum > number;
    }
    if (!hasMore) m_called.reset();
    return true;
}

int EndlessMonster::Challenge(u8 index) {
    constexpr u8 Endless = 255;
    enum { Comes = 1, HasMore = 2 };
    auto& journey = m_battle.journey;
    if (index >= journey.challengeUses.size() || journey.challengeCDs[index]) return 0;
    u8& uses = journey.challengeUses[index];
    const u8 most = m_battle.GetChallengeLimit(index), difficulty = m_battle.GetEndlessDiff();
    const std::vector<Wave>* waves = EndlessTowerConfig::GetJourneyChallenge(difficulty, index);
    // A most of 0 sets no limit, but 255 uses are still the end, since the u8 would wrap to 0.
    if (uses == Endless || (most && uses >= most) || !waves) return 0;
    // A call whose number no wave bears still costs a use and sets the cooldown.
    ++uses;
    journey.challengeCDs[index] = EndlessTowerConfig::GetJourneyChallengeCD(difficulty, index);
    KqRandom dice;
    dice.randomize(uses + index * 1000u + journey.seed);
    int result = 0;
    for (Wave wave : *waves) {
        if (wave.waveNum > uses) result |= HasMore;
        if (wave.waveNum != uses) continue;
        result |= Comes;
        const u16 monster = anyOf(wave.monsterId, dice);
        if (!monster) continue;
        wave.waveNum = i16(-wave.waveNum);
        schedule(wave, wave.copyInterval + m_battle.GetCurrFPS(), monster);
    }
    return result;
}

void EndlessMonster::TeamWork(u16 id) {
    const Wave* known = m_tower ? Find(m_tower->waves, id) : nullptr;
    if (!known) return;
    // Sent directly instead of scheduled, so copyCount has no effect and one monster at most
    // comes, at the road's start.
    Wave one = *known;
    one.startPos = {};
    one.waveNum = 0;  // the monster doesn't begin a new wave
    send(one);
}
