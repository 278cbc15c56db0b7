/*
 * Keeps a register of hints on how the player can grow stronger. Static GrowthHint objects enter
 * themselves while the program starts, and Present later asks each one whether it is due.
 */
#include "Classes/UI/Reward/GrowthHint.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"

struct Hint {
    int function;
    bool (*isDue)();
};
// The map is created on first use, so hints in other source files can register no matter whose
// statics are initialized first. As a multimap it is sorted by order and keeps hints of equal
// order side by side.
static std::multimap<int, Hint>& hints() {
    static std::multimap<int, Hint> hints;
    return hints;
}

GrowthHint::GrowthHint(int function, int order, bool (*isDue)()) { hints().emplace(order, Hint{function, isDue}); }

std::vector<int> GrowthHint::Present() {
    std::vector<int> functions;
    for (const auto& [order, hint] : hints())
        if (hint.isDue()) functions.push_back(hint.function);
    return functions;
}

// Turns a check on one hero into a plain function without parameters, as Hint::isDue requires. It
// is false if the player has no heroes.
template <auto Can>
static bool canAny() {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(),
                               [](const auto& entry) { return (entry.second->*Can)(); });
}

static const GrowthHint s_heroes[] = {{1002, 10, canAny<&Hero::IsCanPromotionOnly>},
                                      {1005, 20, canAny<&Hero::IsCanAwake>},
                                      {1006, 30, [] { return my<Player_HeroRecruit>()->IsHeroRecruitFree(); }}};
