/*
 * Loads the runes into nested maps by id and level, and the steps of the resonance into a list in
 * the order of the file. A rune needs an exact match of both keys, while a step is found by
 * comparing levels.
 */
#include "Classes/DBC/StaticDB_EndlessRune.h"

#include "Classes/DBC/Table.h"

static std::map<u16, std::map<u16, T_EndlessRune>> s_runes;  // by id and level
static EndlessResonance s_resonance;

static DataFile _loadEndlessRune("kq_data/Endless_Rune.xml", [](XmlRow root) {
    for (XmlRow rune : root) {
        auto& levels = s_runes[rune("ID")];
        // Emptied first, so that a repeated ID replaces the rune's levels instead of mixing with
        // them.
        levels.clear();
        for (XmlRow row : rune) levels.insert_or_assign(row("LvNum"), Read<T_EndlessRune>(row));
    }
});
static DataFile _loadEndlessRuneUp("kq_data/Endless_RuneUp.xml",
                                   [](XmlRow root) { s_resonance = Read<EndlessResonance>(root); });

const T_EndlessRune* StaticDB::GetEndlessRune(int id, int level) {
    const auto* levels = Find(_loadEndlessRune(s_runes), u16(id));
    return levels ? Find(*levels, u16(level)) : nullptr;
}

const EndlessResonance& StaticDB::GetEndlessResonance() { return _loadEndlessRuneUp(s_resonance); }

const T_EndlessRuneUp* StaticDB::GetEndlessRuneUpInfo(int level, bool next) {
    const std::vector<T_EndlessRuneUp>& steps = GetEndlessResonance().steps;
    const T_EndlessRuneUp* reached = nullptr;
    for (const T_EndlessRuneUp& step : steps) {
        if (next && step.LvNum > level && &step != &steps.front() && &step != &steps.back()) return &step;
        // With steps at 10, 20 and 30, level 25 gives the one at 20, and level 5 gives null. The
        // last match wins, so the steps must stand in ascending order.
        if (step.LvNum <= level) reached = &step;
    }
    return next ? nullptr : reached;
}
