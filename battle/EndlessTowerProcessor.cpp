/*
 * Takes a battle from its set-up through its frames to the report. The setters fill `journey`, the
 * line-up and the tower; StartBattle() then sets gameState, without which Run() does nothing, and
 * puts the heroes at their sites. Run() moves the fight on until `monsters` has a result; the
 * frame after that sends the report and clears gameState. `listener` is told of events on the way
 * and also creates the heroes. EndBattle() wipes the set-up, so the next battle needs all of it
 * again.
 */
#include "battle/EndlessTowerProcessor.h"

#include <numeric>

#include "battle/BattleShow.h"

// Stands in when nobody watches, so `listener` is never null and is called without a check. It has
// no state, so one object is enough.
static EndlessTowerListener s_nobody;

CBaseSoldier* EndlessTowerListener::CreateTowerHero(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                                    const Kq_Hero_Position& at) {
    return battle.CreateTowerHero(data, at, nullptr);
}

CBaseSoldier* EndlessTowerListener::CreateTowerMonster(EndlessTowerProcessor& battle, const Kq_TowerHero_Data& data,
                                                       const Kq_Hero_Position& at) {
    return battle.CreateTowerMonster(data, at, nullptr);
}

EndlessTowerProcessor::EndlessTowerProcessor() : listener(&s_nobody) {}

void EndlessTowerProcessor::SetInterface(EndlessTowerListener* other) { listener = other ? other : &s_nobody; }

// Leaves `listener`, `ownSlot` and `journeyDice` as they are. Clearing `journey` also makes
// IsJourney() false.
void EndlessTowerProcessor::Reset() {
    journey = {};
    isLocal = false;
    monsters.Reset();
    m_effects.Reset();
    m_tower = nullptr;
    m_lineup.clear();
    m_timeLimit = UsualTime;
    m_isFinished = false;
    m_pauses = 0;
    m_lordBox.clear();
    m_cardInfo.clear();
    m_lordLevel = m_lordExp = m_lordExpNeeded = m_pendingLordBoxes = m_awardBoxes = 0;
    m_lordCards = LordCards;
    m_lordRefreshes = m_refreshCount = 0;
    m_isBoxShown = false;
    m_bonus = {};
    m_runeAttack = m_lordExpPercent = m_secondRuneChance = m_score = 0;
    m_challengeLimits = {};
    m_runeLevels = m_carriedRunes = {};
    m_heroRunes.clear();
    m_journeyCards.clear();
    m_legacyLevels.clear();
    m_legacies.clear();
    m_kills = {};
}

// ---- before the battle

void EndlessTowerProcessor::SetJourneyInfo(const KqEndlessInput& input) {
    journey = input;
    // Each stage gets draws of its own, yet the same stage repeats them: seed 1000 after 10 waves
    // gives 1010.
    journeyDice.randomize(journey.seed + journey.wavesStarted);
}

// Needs SetJourneyInfo() first, as `journey` decides where the tower comes from; a journey ignores
// `gateway`. If no tower is found, m_tower stays null and StartBattle() will do nothing.
void EndlessTowerProcessor::SetGatewayID(int gateway) {
    m_tower = IsJourney() ? EndlessTowerConfig::GetEndlessTollgate(GetEndlessDiff(), journey.refreshLevel)
                          : EndlessTowerConfig::GetEndlessTower(gateway);
    if (IsJourney()) {
        const auto* towers = m_tower ? nullptr : EndlessTowerConfig::GetEndlessStrategy(GetEndlessDiff());
        // Drawn only if the refresh level has no tower of its own. The journey's dice make the
        // choice repeatable.
        if (towers && !towers->empty()) m_tower = &(*towers)[size_t(journeyDice.randGet(int(towers->size())))];
        m_lordLevel = journey.lordLevel;
        m_lordExp = journey.lordExp;
        m_awardBoxes = journey.awardBoxes;
    }
    gameState = 0;
    if (!m_tower) return;
    m_lordExpNeeded = EndlessTowerConfig::GetLordExp(m_lordLevel);
    monsters.SetMonsterWave(m_tower);
    InitRegionInfo(m_tower->region);
    SetMaxBattleTime(u16(m_tower->time));
    policy.BattleBegin(Camp_Defender);
    magic.BattleBegin();
}

void EndlessTowerProcessor::StartBattle(E_Game_State state) {
    if (!m_tower || gameState || !region.stage.GetAreaInfo()) return;
    NextRandomize();
    gameState = u8(state);
    m_time = 0;
    m_frame = 0;
    GameBattlePlayer::Instance()->Reset();
    magic.EndBattle();
    protectorsEnabled = operation.isRepressionOn = false;
    // Rune levels must be set before this. The sum starts from an int, so 40 levels of a byte each
    // can't overflow it.
    m_runeAttack = EndlessTowerConfig::GetEndlessRuneUp(std::accumulate(m_runeLevels.begin(), m_runeLevels.end(), 0));
    BattleInit();
    listener->UpdateLordLevel(m_lordLevel, m_lordExp);
    // The experience brought along may already be enough for a level. A need of 0 or less means
    // that there is no next level to reach.
    if (m_lordExpNeeded > 0 && m_lordExp >= m_lordExpNeeded) raiseLord();
    if (IsJourney()) {
        ApplyCardInit();
        ApplyRuneInit();
        listener->UpdateAwardNum(m_awardBoxes, {});
        listener->UpdateTowerCD(journey.challengeCDs, journey.spellCDs);
        // From the second stage on, the journey's own count replaces that of SetLordItemRFH().
        if (journey.wavesStarted) m_lordRefreshes = journey.lordRefreshes;
        for (u8 i = 0; i < m_challengeLimits.size(); ++i)
            m_challengeLimits[i] = u8(EndlessTowerConfig::GetJourneyChallengeNum(GetEndlessDiff(), i));
        listener->UpdateCombination(m_tower->combination);
    }
    for (int legacy = Legacy_Skill; legacy <= Legacy_FailNum; ++legacy) DealGodLegacy(E_Legacy(legacy));
    magic.total.isEnabled = false;  // nobody asks what each hero did
}

// If two heroes have the same site, the first one gets it.
void EndlessTowerProcessor::BattleInit() {
    constexpr u8 ToTheRoad = 2;
    std::set<u8> taken;
    for (Kq_TowerHero_Data& hero : m_lineup) {
        // Sites count from 1 here but from 0 in GetSite(), and kind 0 means site 1. Kinds 0, 1 and
        // 3 thus give indexes 0 and 2; the second hero is left out.
        const u8 site = std::max<u8>(hero.kind, 1);
        if (!taken.insert(site).second) continue;
        const Kq_Point_* cell = EndlessTowerConfig::GetSite(m_tower->site, u8(site - 1));
        const Kq_Point_ at = cell ? region.stage.GetMapPositionByCell(cell->x, cell->y, true) : Kq_Point_{};
        listener->CreateTowerHero(*this, hero, {at.x, at.y, Camp_Defender, ToTheRoad, 0, 0});
    }
    m_lineup.clear();
    m_effects.EffectFilter();
}

// ---- one frame

void EndlessTowerProcessor::Run() {
    constexpr u16 LastFrame = 65535;
    // The frame counter stops at 65535, after about 36 minutes at 30 frames a second. Open screens
    // hold up only a local battle.
    if (!gameState || m_frame == LastFrame || (isLocal && m_pauses)) return;
    NextRandomize();
    NextFPS();
    listener->AddFPS();
    // The result was found in an earlier frame, whose SendFPS() has already run. report() clears
    // gameState, so this happens once.
    if (m_isFinished) return report();

    moveObjects();
    monsters.RefreshMonster();
    if (monsters.GetFinish()) {
        m_isFinished = true;
        StopWalk();
    } else if (m_frame % 3 == 0) {
        RefreshHeroMP();
        monsters.MonsterWalk();
        Process();
    }
    GameBattlePlayer::Instance()->ClearBattleMsg();
    offerLordBox();
    listener->SendFPS();
    if (m_isBoxShown || m_lordBox.empty()) return;
    // Set before the listener is told, so the same box isn't announced again in each frame. The
    // listener gets a copy, which stays whole even if m_lordBox changes meanwhile.
    m_isBoxShown = true;
    listener->UpdateLordItem(EffectCards(m_lordBox));
}

// Only marks the battle as finished; the report follows with the next Run().
void EndlessTowerProcessor::CheckBattleEnd(bool force) {
    monsters.CheckWinner(force, false);
    if (!monsters.GetFinish()) return;
    m_isFinished = true;
    StopWalk();
}

// Counts open screens: with two open, closing one leaves the battle paused. A surplus close can't
// push the count below 0.
void EndlessTowerProcessor::ShowUI(bool isOpen) { m_pauses = isOpen ? m_pauses + 1 : std::max(m_pauses - 1, 0); }

// ---- the end

// The listener may end the battle for good while it is told.
void EndlessTowerProcessor::report() {
    listener->SendFPS();
    listener->SendRequestOperation(true);
    if (IsJourney()) {
        EndlessOutput output;
        output.score = m_score;
        size_t count = 0;
        // Packs three runes and the hero, as PushJourneyHeroRune() takes them: hero 12 with runes
        // 5, 0 and 7 becomes 0x0C070005. Only the low 8 bits of the hero fit. The map's order
        // decides which six go in.
        for (const auto& [hero, runes] : m_heroRunes)
            if (count < output.heroRunes.size())
                output.heroRunes[count++] = u32(runes[0] | runes[1] << 8 | runes[2] << 16) | u32(hero) << 24;
        output.kills = m_kills;
        output.spellCDs = journey.spellCDs;
        output.challengeCDs = journey.challengeCDs;
        output.challengeUses = journey.challengeUses;
        output.lordRefreshes = m_lordRefreshes;
        output.lordExp = m_lordExp;
        output.lordLevel = u8(m_lordLevel);
        output.awardBoxes = m_awardBoxes;
        output.wavesStarted = journey.wavesStarted;
        listener->UpdateOutput(output);
        for (const KqEffectCard& card : m_journeyCards)
            tell(KqTowerAwardInfo::Report_Card, card.id, card.hero, card.type);
        for (size_t rune = 0; rune < m_carriedRunes.size(); ++rune)
            if (m_carriedRunes[rune]) tell(KqTowerAwardInfo::Report_Rune, u16(rune), m_carriedRunes[rune]);
    }
    for (size_t i = 0; i < m_kills.size(); ++i)
        if (m_kills[i]) tell(KqTowerAwardInfo::Report_Kills, 0, m_kills[i], u8(i));
    // Comes last and closes the report: the wave is the id, the winner the count, the monsters'
    // number the parameter.
    tell(KqTowerAwardInfo::Report_End, u16(monsters.GetWave()), GetWinner(), u8(monsters.GetNumber()));
    gameState = 0;
}

void EndlessTowerProcessor::EndBattle(bool) {
    gameState = 0;
    m_time = 0;
    IBaseProcessor::EndBattle(false);
    Reset();
}

// ---- asked by EndlessMonster

void EndlessTowerProcessor::UpdateWave(int wave) {
    // Raised first, so that the listener and the legacies already see the new number. It also goes
    // into the output and shifts the next stage's seed.
    ++journey.wavesStarted;
    listener->UpdateWave(wave);
    DealGodLegacy(Legacy_Boxes);
    DealGodLegacy(Legacy_Runes);
    tell(KqTowerAwardInfo::Report_HeroExpValue, u16(wave), u32(m_bonus.heroValue));
    tell(KqTowerAwardInfo::Report_HeroExpFlag, u16(wave), u32(m_bonus.heroFlag));
}

void EndlessTowerProcessor::UpdateMonsterNumber(int number, u8 race) {
    constexpr std::array<u8, 7> Races{8, 10, 11, 12, 13, 14, 15};  // the first two count together
    const auto counted = std::ranges::find(Races, race);
    // Races 8 and 10 both land in counter 0, 11 in 1, and so on up to 15 in 5. Without the max,
    // race 8 would give -1. Other races aren't counted, but the listener still hears the number.
    if (counted != Races.end()) ++m_kills[size_t(std::max<long>(counted - Races.begin() - 1, 0))];
    listener->UpdateMonsterNumber(number);
}
