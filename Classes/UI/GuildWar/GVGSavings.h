#pragma once
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "uitoolkit/D_Paths.h"

// The discount that the alliance's skill gives in the war. The server subtracts it; the shown price doesn't include it.
enum E_GVGSaving { Saving_Water, Saving_Food };

inline void ShowSaving(D_Paths& screen, const std::string& label, E_GVGSaving saving) {
    constexpr int Supplies = 3;
    const int percent = my<Player_Consortia>()->GetConsortiaTechSkillBonu(Supplies, saving);
    screen.Visible(label, percent > 0);
    screen.Text(label, "(-%d%%)", percent);
}
