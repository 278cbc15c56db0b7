/*
 * Checks lineups of heroes and moves them between the Best3 form and the one stored on the device.
 * A Best3 team is a packed list of heroes with their cells, while the stored form has one slot for
 * each of nine cells. ReadTeams validates what it has read, but SaveTeams relies on teams that are
 * valid already.
 */
#include "Classes/Logic/Arena/HeroTeams.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"

constexpr u8 Cells = 9;

static bool mayFight(const Best3Hero& entry, std::set<u16>& marks) {
    const Hero* hero =
        entry.id && entry.cell >= 1 && entry.cell <= Cells ? GetMainPlayer()->GetHeroById(entry.id) : nullptr;
    // The mark is entered last, so a hero who fails an earlier test doesn't block another with the
    // same mark.
    return hero && hero->info && !hero->info->UnFight && marks.insert(hero->info->Mark).second;
}

bool MakeTeamsValid(Best3Teams& teams, int mostHeroes) {
    // One set serves all the teams, so a hero listed in teams 1 and 3 stays in team 1 only.
    std::set<u16> marks;
    bool hasChanged = false;
    for (Best3Lineup& team : teams) {
        Best3Lineup valid{};
        for (int i = 0; i < std::min<int>(team.count, mostHeroes); ++i)
            if (mayFight(team.heroes[i], marks)) valid.heroes[valid.count++] = team.heroes[i];
        // Heroes are only ever taken out, so comparing the counts is enough. Heroes beyond the
        // limit count too: 6 cut to 5 is a change.
        hasChanged |= valid.count != team.count;
        team = valid;
    }
    return hasChanged;
}

Best3Teams ReadTeams(E_UserLocalDataType kind, int mostHeroes) {
    Best3Teams teams{};
    for (size_t k = 0; k < teams.size(); ++k) {
        const LocalData_Lineup* local = UserLocalData::s_pInstance->GetLocalLineup(kind, int(k));
        Best3Lineup& team = teams[k];
        for (size_t i = 0; local && i < std::min(local->heroIds.size(), local->positions.size()); ++i) {
            if (!local->heroIds[i] || !local->positions[i] || team.count == mostHeroes) continue;
            Best3Hero& entry = team.heroes[team.count++];
            entry.id = u8(local->heroIds[i]);
            entry.cell = local->positions[i];
        }
    }
    MakeTeamsValid(teams, mostHeroes);
    return teams;
}

void SaveTeams(E_UserLocalDataType kind, const Best3Teams& teams) {
    std::vector<LocalData_Lineup> all(teams.size());
    for (size_t k = 0; k < all.size(); ++k) {
        for (u8 i = 0; i < Cells; ++i) all[k].positions[i] = u8(i + 1);
        for (u8 i = 0; i < teams[k].count; ++i) {
            const Best3Hero& entry = teams[k].heroes[i];
            // Cell 5 goes to slot 4. A cell outside 1 to 9 would write outside the array, so it
            // must have been ruled out before.
            all[k].heroIds[entry.cell - 1] = entry.id;
        }
    }
    UserLocalData::s_pInstance->UpdateLocalLineup(kind, all);
    UserLocalData::s_pInstance->FlushData(kind);
}
