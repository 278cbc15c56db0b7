/*
 * Marks the chosen tab by giving its title a font and colour of its own, and resets those of the
 * others, so one call suffices after each change.
 */
#include "Classes/UI/GuildWar/WarTabs.h"

#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void LightWarTabs(D_Canvas& tabs, int chosen) {
    constexpr engine::Color Chosen{255, 255, 255}, Other{127, 87, 59};
    for (D_Control* tab : tabs.GetControls()) {
        auto* canvas = dynamic_cast<D_Canvas*>(tab);
        auto* title = canvas ? dynamic_cast<D_Label*>(canvas->GetControl("Label")) : nullptr;
        if (!title) continue;
        title->SetBmpFont(tab->getTag() == chosen ? "font_1.fnt" : "font_2.fnt");
        title->SetColor(tab->getTag() == chosen ? Chosen : Other);
    }
}
