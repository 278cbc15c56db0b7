/*
 * Supplies the base scene with what is particular to this world: how cells map to points, which
 * floor a touch means, whose march or sign is shown, and the map editor's corrections to pictures.
 * It also keeps a layer of clouds, one sprite for a floor. Creating the fog fills floors that are
 * neither lit nor clouded, and lighting a floor takes the clouds within its building's range away.
 * Floors are numbered from 1, and 0 stands for none.
 */
#include "Classes/Logic/scene/ThornsScene.h"

#include "Classes/DBC/StaticDB_Thorns.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"

static constexpr BattlePalacesBaseScene::World Nations{.map = 58,
                                                       .floors = "NewMap40floor",
                                                       .grid = NationsGrid,
                                                       .minZoom = 0.4f,
                                                       .maxZoom = 1,
                                                       .zoom = 1,
                                                       .fence = {0.333f, 1, 30},
                                                       .light = 1.4f,
                                                       .fight = 0.6f,
                                                       .mountains = {-150, -200},
                                                       .clouds = {-200, -200},
                                                       .raisesColours = true,
                                                       .inset = {4, 3}};

ThornsScene::ThornsScene() : BattlePalacesBaseScene(Nations) {}

void ThornsScene::_clear() {
    // The base class clears first; here the cloud pointers are only forgotten, not removed from
    // their layer. m_lit has to go with them, or floors lit earlier would get no cloud in a newly
    // built world.
    BattlePalacesBaseScene::_clear();
    m_fog.clear();
    m_lit.clear();
}

int ThornsScene::_cityOf(int floor) const {
    const MapEdit_Data* land = StaticDB_Thorns::m_pThis->GetMapEdit_LandListData(floor);
    return land ? land->CityId : 0;
}

// Applies the scale and offset that the map editor has set.
void ThornsScene::_adjust(engine::Sprite& picture, int floor) const {
    const MapEdit_Data* land = StaticDB_Thorns::m_pThis->GetMapEdit_LandListData(floor);
    if (!land) return;
    // Scale and offset are applied on top of what the picture already has, so this may run only
    // once after the picture has been placed.
    picture.setScaleX(picture.getScaleX() * land->ScaleX);
    picture.setScaleY(picture.getScaleY() * land->ScaleY);
    picture.setPosition(picture.getPosition() + engine::Point(float(land->SkewingX), float(land->SkewingY)));
}

// The sign of the side that holds the plot, or else of the side in whose land the plot lies.
std::string ThornsScene::_signOf(int floor) const {
    const GVGLot* lot = GetGVGPlayer()->GetLot(floor);
    // Nation 0 means that nobody holds the plot, and the land's own nation then decides. A nation
    // that converts to side 0 gets no sign.
    const u8 holder = lot ? lot->GetLotInfo().nation : u8(0);
    const int nation = holder ? holder : StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(floor);
    const int side = GVGPlayer::ConvertToCamp(u8(nation));
    return !side ? "" : side == 1 ? "ui/res/gvgnew/wangguo.png" : "ui/res/gvgnew/gongguo.png";
}

// The first cell is the upper corner; columns run to the lower right, rows to the lower left.
engine::Point ThornsScene::_pointOf(WorldGrid::Cell cell) const {
    // The grid is centred on the origin. With size 10 and cells of 100 x 50, cell (1, 1) lies at
    // (0, 225), (10, 10) at (0, -225) and (3, 1) at (100, 175).
    return {float(cell.x - cell.y) * m_cell.width / 2,
            float(m_world.grid.size + 1 - cell.x - cell.y) * m_cell.height / 2};
}

WorldGrid::Cell ThornsScene::_cellAt(engine::Point point) const {
    // Reverses _pointOf: with the same numbers, (100, 175) gives difference 2 and sum 4, hence
    // cell (3, 1). Adding 0.5 before floor rounds to the nearest cell below zero too, where a
    // plain cast would cut towards zero. The result can lie outside the grid.
    const float difference = point.x / (m_cell.width / 2);
    const float sum = float(m_world.grid.size + 1) - point.y / (m_cell.height / 2);
    return {int(std::floor((sum + difference) / 2 + 0.5f)), int(std::floor((sum - difference) / 2 + 0.5f))};
}

int ThornsScene::_touchedFloor(int floor) const {
    const StaticDB_Thorns* tables = StaticDB_Thorns::m_pThis;
    // A cell covered by a larger building is first replaced by that building's middle, then by its
    // main floor, so a touch on any part gives the same floor.
    if (const int middle = tables->GetMapEdit_OccupyCellListByCellId(floor)) floor = middle;
    const int main = _mainOf(floor);
    const MapEdit_Data* land = tables->GetMapEdit_LandListData(main);
    const BattlePalacesMapCity* city = land ? tables->GetCityData(land->CityId) : nullptr;
    // The map editor has left the plot empty, and no camp stands there.
    const bool isEmpty = land && land->ScaleX == 0 && land->ScaleY == 0 && !_isLarge(main);
    return city && city->CityType != City_Scenery && !isEmpty ? main : 0;
}

int ThornsScene::_sideOf(const GVGMapMarch& march) const {
    GVGPlayer* world = GetGVGPlayer();
    const GVGLot* camp = world->GetLot(world->GetSelfGuildLotID());
    const u8 own = camp ? camp->GetLotInfo().nation : 0;
    // A march without a nation is never foreign. If the own guild has no camp, own is 0 and each
    // march with a nation counts as foreign.
    const bool isForeign = march.nation && march.nation != own;
    // 0 is the own guild, 1 a foreign nation, 2 the rest. With own nation 2, a march of nation 1
    // gives 1, and another guild's march of nation 2 gives 2.
    return march.alliance == world->GetSelfGuildID() && !isForeign ? 0 : isForeign ? 1 : 2;
}

// ---- fog

std::vector<int> ThornsScene::GetIllumeMistlCell(int floor) const {
    GVGPlayer* world = GetGVGPlayer();
    const GVGLot* lot = world->GetLot(floor);
    // The own guild's lot takes the range of the camp's city data, other lots that of their own
    // city. A floor without a lot lights nothing.
    const BattlePalacesMapCity* city = floor == world->GetSelfGuildLotID()
                                           ? StaticDB_Thorns::m_pThis->GetCityData(GVGLot::Camp)
                                       : lot ? &lot->GetCity()
                                             : nullptr;
    std::vector<int> cells;
    if (city && city->DispelRange > 0)
        m_world.grid.around(floor, city->DispelRange - 1, [&](int cell) { cells.push_back(cell); });
    return cells;
}

void ThornsScene::CreateALLFogOfWar() {
    for (int floor = 1; floor <= m_world.grid.count(); ++floor) {
        // Skipping clouded floors lets this run again without laying a second cloud over the
        // first.
        if (m_lit.contains(floor) || m_fog.contains(floor)) continue;
        engine::Sprite* cloud = engine::Sprite::createWithFrameName("cloudcloud_2.png");
        // Chance keeps the clouds from looking alike: opacity 150 to 254, scale 0.8 to 1.5,
        // rotation 0 to 359 degrees.
        cloud->setOpacity(u8(150 + rand() % 105));
        cloud->setScale(float(8 + rand() % 8) * 0.1f);
        cloud->setRotation(float(rand() % 360));
        cloud->setPosition(_at(floor));
        m_layers[Layer_Signs]->addChild(cloud, Top);
        m_fog[floor] = cloud;
    }
}

void ThornsScene::RemoveFogOfWarByFloorId(int floor) {
    m_lit.insert(floor);
    // Extracting takes the pointer out of m_fog as the sprite leaves its layer. A cell without a
    // cloud yields nothing, so lit areas may overlap.
    for (int cell : GetIllumeMistlCell(floor))
        if (const auto cloud = m_fog.extract(cell)) cloud.mapped()->removeFromParent();
}
