/*
 * Pairs two accounts of one battle: the summary in a verdict, delivered through
 * sample::g_onVerdict, and the summary of a processor's own record, taken by look() when the
 * battle stops running. Both are kept beside their seed, and either may come first, so each
 * arrival is compared with what the other side has so far. A difference fails the running test
 * through EXPECT_EQ.
 */
#include "tests/support/Spectator.h"

#include <gtest/gtest.h>

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "battle/SceneArenaProcessor.h"
#include "battle/SweepBattleProcessor.h"
#include "battle/TowerDefenceProcessor.h"
#include "sample/referee/Summary.h"
#include "sample/server/Referee.h"

static std::array<SceneBattleProcessor*, 4> all() {
    return {SceneBattleProcessor::Instance(), SceneArenaProcessor::Instance(), TowerDefenceProcessor::Instance(),
            SweepBattleProcessor::Instance()};
}

Spectator::Spectator() {
    // look() summarises these records later, so recording has to be on before a battle starts.
    for (SceneBattleProcessor* battle : all()) battle->record.SetWriteable(true);
    sample::g_onVerdict = [this](const Json::Value& verdict) {
        EXPECT_TRUE(verdict.get("agrees", true).asBool()) << "The referee has seen another battle than the player.";
        const std::string battle = verdict["summary"].asString();
        u32 seed = 0;
        // A summary that doesn't begin with "seed" and a number can't be paired, so just its
        // "agrees" flag counts.
        if (sscanf(battle.c_str(), "seed %u", &seed) != 1) return;
        std::erase_if(decided, [&](const auto& one) {  // the referee tells more of the same battle
            return one.first == seed && referee::difference(one.second, battle).empty();
        });
        decided.emplace_back(seed, battle);
        // look() may have come first, so battles already shown with this seed are compared again.
        for (const auto& [number, seen] : shown)
            if (number == seed) _compare(seed, seen);
    };
}

// The callback holds this object's address and must not outlive it.
Spectator::~Spectator() { sample::g_onVerdict = {}; }

// A round of the battle for two is over before its battle is.
static bool isRunning(SceneBattleProcessor* battle) {
    const bool isOfTwo = GameLogic::m_pThis->GetState() == State_MultiPve;
    return !battle->IsEnd() && !(isOfTwo && GetDungePlayer()->GetMultiPveLocalLogicEndTag());
}

void Spectator::look() {
    // Taking the list empties it, so a battle that has stopped is reported once; the loop below
    // then notes those running now.
    for (SceneBattleProcessor* battle : std::exchange(m_running, {})) {
        if (isRunning(battle)) continue;
        const u32 seed = battle->record.identity.seed;
        shown.emplace_back(seed, referee::summaryOf(battle->record));
        _compare(seed, shown.back().second);
    }
    for (SceneBattleProcessor* battle : all())
        if (isRunning(battle)) m_running.push_back(battle);
}

void Spectator::_compare(u32 seed, const std::string& battle) const {
    EXPECT_EQ(referee::difference(likest(seed, battle), battle), "") << "The referee has decided another battle.";
}

std::string Spectator::likest(u32 seed, const std::string& battle) const {
    std::string best;
    ptrdiff_t most = 0;
    for (const auto& [number, one] : decided) {
        // This counts the equal characters at the start. For "seed 7 ab", a decided "seed 7 ax"
        // has 8 and "seed 7 b" has 7, so the first is chosen. On a tie the earlier one stays.
        const ptrdiff_t alike = std::ranges::mismatch(one, battle).in1 - one.begin();
        if (number == seed && alike > most) best = one, most = alike;
    }
    return best;
}
