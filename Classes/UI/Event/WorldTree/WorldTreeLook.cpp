/*
 * Holds one constant set of text ids, item ids and picture paths for each of the three event
 * modes, so that the screens can share their code and look up the differences by mode. Two helpers
 * serve the screens with a players' and an alliances' list.
 */
#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"

#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_Paths.h"

static constexpr WorldTreeLook Tree{
    .item = 5201,
    .currency = 138,
    .howToGet = 175022,
    .limit = 175009,
    .packs = 175011,
    .ranks = 175020,
    .score = 175026,
    .goals = 175019,
    .goal = 175024,
    .allianceGoal = 175025,
    .chest = "ui/res/WorldTree/icon_chest%02d.png",
    .currencyLabel = "#LabelRes138Count",
    .page = "p149",
};
// The label's name doesn't follow the currency: 140 is shown in #LabelRes138Count here.
static constexpr WorldTreeLook Bosses{
    .item = 5305,
    .currency = 140,
    .howToGet = 180521,
    .limit = 180507,
    .packs = 180508,
    .ranks = 180517,
    .score = 180520,
    .goals = 180516,
    .goal = 180518,
    .allianceGoal = 180519,
    .chest = "ui/res/ThemeActivity/chest%02d.png",
    .currencyLabel = "#LabelRes138Count",
    .page = "p149_2",
};
// Chest numbers aren't padded in this set: icon 3 gives box3.png, where the other two give 03.
static constexpr WorldTreeLook Enemies{
    .item = 5313,
    .currency = 155,
    .howToGet = 1854,
    .limit = 2000,
    .packs = 1999,
    .ranks = 1850,
    .score = 1853,
    .goals = 1849,
    .goal = 1851,
    .allianceGoal = 1852,
    .chest = "ui/res/EnemyActivity/box%d.png",
    .currencyLabel = "#ResNum",
    .page = "p149_3",
};

// Any mode but the first two gets the look of Enemies.
const WorldTreeLook& WorldTreeLookOf(T_ThemeActivityMode mode) {
    return mode == Theme_WorldTree ? Tree : mode == Theme_Bosses ? Bosses : Enemies;
}

void ShowWorldTreeList(D_Paths& screen, size_t list) {
    for (size_t i = 0; i < WorldTreeLists.size(); ++i) screen.Visible(WorldTreeLists[i], i == list);
}

// The tags serve as indexes into WorldTreeLists, so both must keep the same order.
void NumberWorldTreeTabs(D_Paths& screen) {
    screen.Get("#TabPerson")->setTag(0);
    screen.Get("#TabConsortia")->setTag(1);
}
