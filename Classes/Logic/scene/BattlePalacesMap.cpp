/*
 * Describes the world of the alliance war to the base scene and answers the questions that the
 * base leaves open: where a cell lies, which cell is at a point, which city a floor belongs to,
 * and whose a march is. The two conversions between cells and points undo each other and must be
 * changed together.
 */
#include "Classes/Logic/scene/BattlePalacesMap.h"

#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/Logic/Game/StepManager.h"

static constexpr BattlePalacesBaseScene::World Alliances{.map = 40,
                                                         .floors = "Map40floor",
                                                         .grid = AllianceGrid,
                                                         .minZoom = 0.5f,
                                                         .maxZoom = 0,
                                                         .zoom = 0.8f,
                                                         .grass = 1.2f,
                                                         .colours = 1.13f,
                                                         .frame = 1.1f,
                                                         .frameX = -2,
                                                         .fence = {0.425f, -3, 39},
                                                         .light = 1.5f,
                                                         .fight = 0.7f,
                                                         .mountains = {180, 0},
                                                         .clouds = {200, 0},
                                                         .cloudGap = 100};

BattlePalacesMap::BattlePalacesMap() : BattlePalacesBaseScene(Alliances) {}

// Pauses the StepManager before the base scene is set up.
void BattlePalacesMap::Init() {
    StepManager::m_pThis->Pause();
    BattlePalacesBaseScene::Init();
}

// A floor without data counts as city 0.
int BattlePalacesMap::_cityOf(int floor) const {
    const BattlePalacesFloorData* data = StaticDB_GVG::m_pThis->GetFloorData(floor);
    return data ? data->CityId : 0;
}

// x runs to the upper right, y to the lower right.
engine::Point BattlePalacesMap::_pointOf(WorldGrid::Cell cell) const {
    return {float(cell.x + cell.y + 1 - m_world.grid.size) * m_cell.width / 2,
            float(cell.x - cell.y) * m_cell.height / 2};
}

// Solves _pointOf for x + y and x - y. In a grid of size 5, cell (3, 1) lies at (0, height), which
// gives the sum 4 and the difference 2, and so 3 and 1 again. Rounding is by floor, since a cast
// would pull -0.3 into cell 0; the result may lie outside the grid.
WorldGrid::Cell BattlePalacesMap::_cellAt(engine::Point point) const {
    const float sum = point.x / (m_cell.width / 2) + float(m_world.grid.size - 1);
    const float difference = point.y / (m_cell.height / 2);
    return {int(std::floor((sum + difference) / 2 + 0.5f)), int(std::floor((sum - difference) / 2 + 0.5f))};
}

// Whatever is neither the player's nor an ally's counts as an enemy's, side 1.
int BattlePalacesMap::_sideOf(const GVGMapMarch& march) const {
    return march.kind == MarchOf_User ? 0 : march.kind == MarchOf_Ally ? 2 : 1;
}
