#include "Classes/UI/Event/WorldTree/WorldTreeLook.h"

const WorldTreeLook& WorldTreeLookOf(T_ThemeActivityMode mode) {
    static constexpr WorldTreeLook Tree{5201, 138, 175022, 175009, 175011, 175020, 175026, 175019, 175024, 175025,
                                        "ui/res/WorldTree/icon_chest%02d.png", "#LabelRes138Count"},
        Bosses{5305, 140, 180521, 180507, 180508, 180517, 180520, 180516, 180518, 180519,
               "ui/res/ThemeActivity/chest%02d.png", "#LabelRes138Count"},
        Enemies{5313, 155, 1854, 2000, 1999, 1850, 1853, 1849, 1851, 1852, "ui/res/EnemyActivity/box%d.png", "#ResNum"};
    return mode == Theme_WorldTree ? Tree : mode == Theme_Bosses ? Bosses : Enemies;
}
