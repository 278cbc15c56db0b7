#pragma once
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "uitoolkit/D_Paths.h"

// The discount that the alliance's skill gives in the war. The server subtracts it; the shown price doesn't include it.
enum E_GVGSaving { Saving_Water, Saving_Food };

inline int SavingOf(E_GVGSaving saving) {
    constexpr int Supplies = 3;
    return my<Player_Consortia>()->GetConsortiaTechSkillBonu(Supplies, saving);
}

inline void ShowSaving(D_Paths& screen, const std::string& label, E_GVGSaving saving) {
    const int percent = SavingOf(saving);
    screen.Visible(label, percent > 0);
    screen.Text(label, "(-%d%%)", percent);
}
