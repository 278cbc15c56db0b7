/*
 * Shows the runes of the heroes in the current battle: the fighter at index 0 goes to #CanvasHero0
 * and so on, so the layout needs a canvas for each.
 */
#include "Classes/UI/Journey/EndlessJourneyHeroInfoFrema.h"

#include "Classes/UI/Journey/JourneyRunes.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"
#include "uitoolkit/D_Canvas.h"

void EndlessJourneyHeroInfoFrema::_initData() {
    const auto& fighters = TowerDefenseMainFrame::m_pThis->battle.GetFighters();
    for (size_t i = 0; i < fighters.size(); ++i)
        ShowHeroRunes(*Get<D_Canvas>(FormatText("#CanvasHero%d", {i})), fighters[i].hero);
}
