/*
 * Matches heroes to a task with bit masks: MetConditions gives a hero one bit for each condition
 * met, and a group suits the task once the OR of its masks equals AllTerms. GetFree supplies the
 * candidates, best first, and Choose relies on that order to spare strong heroes. An id without a
 * hero counts as mask 0.
 */
#include "Classes/UI/Smithy/SmithyHeroes.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"

// Reads hero.info unchecked, so it must be set; GetFree leaves out heroes without it.
u8 SmithyHeroes::MetConditions(const T_SmithyTaskData& task, const Hero& hero) {
    return task.TermsMetBy(
        {hero.info->Star, hero.info->Quality, hero.info->Race, hero.IsCanPeakLevel() && hero.topLevel});
}

static u8 metBy(const T_SmithyTaskData& task, u32 id) {
    const Hero* hero = GetMainPlayer()->GetHeroById(int(id));
    return hero ? SmithyHeroes::MetConditions(task, *hero) : u8(0);
}

// Masks 1, 2 and 4 join to 7. Covering all terms with fewer heroes than Needed still fails.
bool SmithyHeroes::MeetAll(const T_SmithyTaskData& task, const std::vector<u32>& heroes) {
    u8 met = 0;
    for (u32 hero : heroes) met |= metBy(task, hero);
    return heroes.size() == Needed && met == task.AllTerms();
}

std::vector<u32> SmithyHeroes::GetFree(const std::set<u32>& busy) {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight && !busy.contains(id)) heroes.push_back(hero);
    // Stable, so heroes whom SortHero ranks equal keep the order of the hero list.
    std::ranges::stable_sort(heroes, SortHero);
    std::vector<u32> ids;
    for (const Hero* hero : heroes) ids.push_back(u32(hero->id));
    return ids;
}

// Tries the cheapest choice first: a hero who meets all conditions, with the two who are needed least; then two heroes
// who complete each other, with the best of the others; at last three heroes with a condition each.
std::vector<u32> SmithyHeroes::Choose(const T_SmithyTaskData& task, const std::vector<u32>& heroes) {
    const u8 all = task.AllTerms();
    if (heroes.size() < Needed) return {};
    std::vector<u8> met;
    for (u32 hero : heroes) met.push_back(metBy(task, hero));
    // Fills chosen up to Needed from the given end of the list, skipping heroes already in it.
    const auto others = [&](auto from, auto to, std::vector<u32> chosen) {
        for (; from != to && chosen.size() < Needed; ++from)
            if (!std::ranges::count(chosen, *from)) chosen.push_back(*from);
        return chosen;
    };
    // Reverse iterators take the companions from the weak end.
    if (const auto whole = std::ranges::find(met, all); whole != met.end())
        return others(heroes.rbegin(), heroes.rend(), {heroes[size_t(whole - met.begin())]});
    const auto two = std::ranges::find_if(met, [](u8 bits) { return std::popcount(bits) == 2; });
    if (two != met.end()) {
        // Runs from the back, so the weakest fitting partner wins: with all = 7 and *two = 3, the
        // last hero whose mask has bit 4.
        for (size_t i = met.size(); --i > size_t(two - met.begin());)
            if ((met[i] | *two) == all)
                return others(heroes.begin(), heroes.end(), {heroes[size_t(two - met.begin())], heroes[i]});
        return {};
    }
    std::vector<u32> chosen;
    u8 sum = 0;
    // Takes a hero only if he adds a new bit: masks 1, 1, 2, 4 choose the first, third and fourth.
    // Operand order doesn't matter, since OR-ing met[i] in twice changes nothing.
    for (size_t i = 0; i < met.size(); ++i)
        if ((met[i] | sum) != std::exchange(sum, u8(met[i] | sum))) chosen.push_back(heroes[i]);
    return chosen.size() == Needed ? chosen : std::vector<u32>{};
}
