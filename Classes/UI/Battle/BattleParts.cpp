/*
 * Keeps the rows by game state in a map that is built on first use, so static BattleParts objects
 * of other files can enter theirs in whatever order they are constructed.
 */
#include "Classes/UI/Battle/BattleParts.h"

static std::map<E_Game_State, BattlePart>& all() {
    static std::map<E_Game_State, BattlePart> parts;
    return parts;
}

BattleParts::BattleParts(std::initializer_list<std::pair<E_Game_State, BattlePart>> parts) {
    // If a state is entered twice, insert keeps the first row.
    all().insert(parts.begin(), parts.end());
}

const BattlePart& BattleParts::Of(E_Game_State state) {
    static const BattlePart usual;
    const auto found = all().find(state);
    return found == all().end() ? usual : found->second;
}
