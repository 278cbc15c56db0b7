/*
 * Holds the battle rules of the game states in one table, which BattleMode objects fill; a state
 * without a row gets the default rules and isn't a battle.
 */
#include "battle/BattleMode.h"

#include "engine/Log.h"

// An array, since every frame of a battle asks for its mode.
static std::array<std::optional<BattleRules>, 128>& modes() {
    // Local to the function, so that it exists before the first static BattleMode enters its row.
    static std::array<std::optional<BattleRules>, 128> all;
    return all;
}

BattleMode::BattleMode(E_Game_State state, const BattleRules& rules) {
    if (modes().at(state)) {
        engine::log("state %u has two battle modes", state);
        abort();
    }
    modes().at(state) = rules;
}

static const BattleRules* find(E_Game_State state) {
    return state < modes().size() && modes()[state] ? &*modes()[state] : nullptr;
}

bool BattleMode::IsBattle(E_Game_State state) {
    const BattleRules* rules = find(state);
    return rules && !rules->isTowers;
}

const BattleRules& BattleMode::Of(E_Game_State state) {
    static const BattleRules none;
    const BattleRules* rules = find(state);
    return rules ? *rules : none;
}
