#include "Classes/Logic/scene/BattlePalacesMap.h"

#include "Classes/DBC/StaticDB_GVG.h"

static constexpr BattlePalacesBaseScene::World Alliances{40,   "Map40floor", AllianceGrid, 0.5f, 0,
                                                         0.8f, 1.2f,         1.13f,        1.1f, {0.425f, -3, 39}};

BattlePalacesMap::BattlePalacesMap() : BattlePalacesBaseScene(Alliances) {}

int BattlePalacesMap::_cityOf(int floor) const {
    const BattlePalacesFloorData* data = StaticDB_GVG::m_pThis->GetFloorData(floor);
    return data ? data->CityId : 0;
}

// x runs to the upper right, y to the lower right.
engine::Point BattlePalacesMap::_pointOf(WorldGrid::Cell cell) const {
    return {float(cell.x + cell.y + 1 - m_world.grid.size) * m_cell.width / 2,
            float(cell.x - cell.y) * m_cell.height / 2};
}

WorldGrid::Cell BattlePalacesMap::_cellAt(engine::Point point) const {
    const float sum = point.x / (m_cell.width / 2) + float(m_world.grid.size - 1);
    const float difference = point.y / (m_cell.height / 2);
    return {int(std::floor((sum + difference) / 2 + 0.5f)), int(std::floor((sum - difference) / 2 + 0.5f))};
}

BattlePalacesMap::Lines BattlePalacesMap::_mountains(const Border& border) const {
    const float x = 180 + float(border.x) + m_middle.x, y = float(border.y + border.rise) + m_middle.y,
                rise = float(border.rise);
    return {{{{-x, rise}, {0, -y}}, {{-x, -rise}, {0, y}}, {{x, rise}, {0, -y}}, {{x, -rise}, {0, y}}}};
}

BattlePalacesMap::Lines BattlePalacesMap::_clouds(const Border& border) const {
    const float x = 200 + float(border.x) + m_middle.x, y = float(border.y + border.rise) + m_middle.y,
                rise = float(border.rise);
    return {{{{-x, -rise}, {0, -y}},
             {{-x - 100, rise}, {0, y - 100}},
             {{x, -rise}, {0, -y}},
             {{x + 100, rise}, {0, y + 100}}}};
}

int BattlePalacesMap::_sideOf(const GVGMapMarch& march) const {
    return march.kind == MarchOf_User ? 0 : march.kind == MarchOf_Ally ? 2 : 1;
}
