/*
 * Shows and switches the box for a quick reveal. The mark is one global setting, so a screen has
 * to call ShowPetReveal to pick up a change made elsewhere.
 */
#include "Classes/UI/Pet/PetReveal.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Control.h"

void PivotAtMiddle(D_Control& control) {
    const engine::Size size = control.getContentSize();
    control.setIgnoreAnchor(false);
    control.setAnchor({0.5f, 0.5f});
    // Half the size makes up for the new anchor: a 40 by 60 control at (10, 20) moves to (30, 50).
    control.setPosition(control.getPosition() + engine::Point(size.width / 2, size.height / 2));
}

bool IsPetRevealQuick() { return g_ScreenMarks.petHatch; }

void ShowPetReveal(D_Paths& screen, const std::string& box) {
    constexpr int Quickly = 2424;
    screen.TextId(box + ".ActionLabel", Quickly);
    screen.Visible(box + ".ChickImg", IsPetRevealQuick());
}

void BindPetReveal(D_Paths& screen, const std::string& box) {
    screen.Click(
        box + ".ChickBtn",
        [&screen, box] {
            g_ScreenMarks.petHatch = !g_ScreenMarks.petHatch;
            ShowPetReveal(screen, box);
            SaveLocalFile();
        },
        Audio_None);
}
