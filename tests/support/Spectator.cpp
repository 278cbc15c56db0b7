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
    for (SceneBattleProcessor* battle : all()) battle->record.SetWriteable(true);
    sample::g_onVerdict = [this](const Json::Value& verdict) {
        EXPECT_TRUE(verdict.get("agrees", true).asBool()) << "The referee has seen another battle than the player.";
        const std::string battle = verdict["summary"].asString();
        u32 seed = 0;
        if (sscanf(battle.c_str(), "seed %u", &seed) != 1) return;
        decided[seed] = battle;
        for (const auto& [number, seen] : shown)
            if (number == seed) _compare(seed, seen);
    };
}

Spectator::~Spectator() { sample::g_onVerdict = {}; }

// A round of the battle for two is over before its battle is.
static bool isRunning(SceneBattleProcessor* battle) {
    const bool isOfTwo = GameLogic::m_pThis->GetState() == State_MultiPve;
    return !battle->IsEnd() && !(isOfTwo && GetDungePlayer()->GetMultiPveLocalLogicEndTag());
}

void Spectator::look() {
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
    if (const auto found = decided.find(seed); found != decided.end())
        EXPECT_EQ(referee::difference(found->second, battle), "") << "The referee has decided another battle.";
}
