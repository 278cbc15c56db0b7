/*
 * Maps each message that begins a battle to the launches it answers, and judges by the launch now
 * pending whether such a message is late.
 */
#include "Classes/Net/BattleAnswers.h"

#include "Classes/Logic/Battle/OpposingSide.h"

// A static inside a function exists from its first use, so static BattleAnswers objects can fill
// it in whatever order files are initialised.
static std::map<u32, std::vector<E_PendingBattle>>& launchesOfAnswers() {
    static std::map<u32, std::vector<E_PendingBattle>> all;
    return all;
}

BattleAnswers::BattleAnswers(std::initializer_list<E_PendingBattle> launches, std::initializer_list<u32> messages) {
    for (u32 message : messages) launchesOfAnswers()[message] = launches;
}

bool BattleAnswers::IsLate(u32 message) {
    const auto answer = launchesOfAnswers().find(message);
    if (answer == launchesOfAnswers().end()) return false;
    const E_PendingBattle awaited = my<Player_Attack>()->GetAttackMode();
    // While a launch is pending, a message that doesn't list it is late. With none pending, it is
    // late only if a battle is running.
    return awaited ? !std::ranges::count(answer->second, awaited) : IsBattleRunning();
}
