// Touches on the editor's map, and the lands, buildings and gates that they paint, erase and select.
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Developer/CellPictures.h"
#include "Classes/UI/Developer/MapEdit.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

using engine::Point;
using engine::Sprite;

// ---- touches

// One finger paints, two fingers zoom.
bool MapEdit::_mapTouchBegan(int x, int y) {
    IScrollView* view = m_mapView->GetScrollView();
    const bool pinches = view->TouchedCount() > 1;
    const Point at = Point(float(x), float(y));
    // The view may scroll or zoom only with two fingers down or in Drag mode; otherwise a stroke
    // would move the map under itself.
    view->setOffsetChangesAllowed(pinches || m_curModeType == Mode_Drag);
    // A second finger also arrives here, and what the first one has painted so far is taken back
    // before the zoom starts.
    _dropStroke();
    // Here the touch comes as a point on the map and is converted to the scene for the canvas
    // test. _mapTouchMove gets a scene point and converts the other way.
    const bool draws = !pinches && m_curModeType != Mode_Drag && m_canvas.contains(view->GetScenePoint(at));
    if (draws) _touch(at, true);
    m_touchActive = draws && grid().GetCellAt(at) > 0;  // a finger from beside the grid draws nothing on its way
    return true;
}

bool MapEdit::_mapTouchMove(int x, int y) {
    const Point at = Point(float(x), float(y));
    if (!m_touchActive) return true;
    // Leaving the canvas cancels the whole stroke, but m_touchActive stays set, so a finger that
    // comes back paints again from there.
    if (m_canvas.contains(at))
        _touch(m_mapView->ScenePointToMapPoint(at), false);
    else
        _dropStroke();
    return true;
}

// Writes the stroke into the map. Until now it was held in the temporary members and shown pale,
// and each of these calls does nothing if its own member is empty.
void MapEdit::_mapTouchedUp() {
    m_touchActive = false;
    fullTempLands();
    deleteTempLands();
    fullTempEnclosure();
    _endDecorations();
    // The cell is taken out before the handlers run, so no later touch can act on it again.
    const i32 cell = std::exchange(m_touchedCell, 0);
    if (cell && m_curModeType == Mode_Select) onSelectCell(cell);
    if (cell && (m_curModeType == Mode_CSAdd || m_curModeType == Mode_CSDel))
        _onTouchCSCell(m_curModeType == Mode_CSAdd, cell);
}

// Sends a touch to the tool in use. Decorations come before the test of the cell, because they lie
// at free points and may stand beside the grid.
void MapEdit::_touch(Point at, bool begins) {
    const i32 cell = grid().GetCellAt(at);
    const bool isDecoration = m_curFullType == Full_Decorate;
    if (m_curModeType == Mode_Full && isDecoration && begins) _fullDecorateTexture(at);
    if (m_curModeType == Mode_Del && isDecoration) _delDecorateTexture(at);
    const bool paints = m_curModeType == Mode_International || (m_curModeType == Mode_Full && !isDecoration);
    // A range below 1 stops painting, whereas erasing goes on and _eachInRange() treats the range
    // as 1.
    if (cell < 1 || (paints && _number("#EditRange") < 1)) return;
    if (m_curModeType == Mode_International) return _eachInRange(cell, [this](i32 each) { _fullEnclosure(each); });
    if (m_curModeType == Mode_Full && !isDecoration) return _fullLandRange(cell);
    if (m_curModeType == Mode_Del && !isDecoration) return _delLandTexture(cell);
    if (begins) m_touchedCell = cell;  // acts later, because a second finger may come to zoom
}

// Cancels a stroke. The world's lists haven't been changed by it yet, so drawing the touched cells
// again from those lists is enough to undo it.
void MapEdit::_dropStroke() {
    const auto lands = std::exchange(m_tempLandData, {});
    const auto marks = std::exchange(m_tempLandMarks, {});
    const auto areas = std::exchange(m_tempEnclosures, {});
    m_pendingOccupy.clear();
    m_touchedCell = 0;
    for (const auto& [cell, land] : lands) _redraw(cell);
    for (i32 cell : marks) _redraw(cell);
    for (const auto& [cell, nation] : areas) _showArea(cell, world()->GetMapEdit_NationValue(cell), 255);
    _dropDecorations();
}

// Visits the square around a cell, cut off at the edges of the grid, whose rows and columns count
// from 1. Range 1 is the cell alone. Range 3 gives a reach of 2, so from cell (1,1) it visits
// columns 1 to 3 and rows 1 to 3.
template <class F>
void MapEdit::_eachInRange(i32 cell, F visit) {
    const int reach = std::max(_number("#EditRange"), 1) - 1;
    const MapEdit_MapXML& map = grid();
    const auto [x, y] = map.GetMapCellXY(cell);
    for (i32 row = std::max(1, y - reach); row <= std::min(map.CellY, y + reach); ++row)
        for (i32 column = std::max(1, x - reach); column <= std::min(map.CellX, x + reach); ++column)
            visit(map.GetMapCellID(column, row));
}

// ---- pictures

// There is one sprite for each texture, which is drawn on cell after cell.
Sprite* MapEdit::_texture(const std::string& name) {
    // A name without a frame stays in the map as null, so it isn't looked up again until
    // _refreshTexturePath() clears the map.
    const auto [found, isNew] = m_textures.try_emplace(name);
    if (isNew)
        if (auto* frame = engine::SpriteFrameCache::instance()->find(m_framePrefix + name + ".png"))
            found->second = Sprite::create(frame);
    return found->second;
}

std::string MapEdit::_textureName(i32 city, bool even) const {
    const BattlePalacesMapCity* row = world()->GetCityData(city);
    if (!row) return "";
    // A city without a picture of its own is shown as grass, in two kinds that alternate like a
    // chessboard by the sum of column and row.
    return !row->CityRes.empty() ? row->CityRes : even ? "caodi1" : "caodi2";
}

// Grass is scaled to the size of a cell.
bool MapEdit::_showLand(const MapEdit_Data& land, u8 opacity) {
    const auto [x, y] = grid().GetMapCellXY(land.Id);
    const std::string name = _textureName(land.CityId, (x + y) % 2 == 0);
    Sprite* sprite = name.empty() ? nullptr : _texture(name);
    // Without a picture the cell is emptied and the result is false, which keeps
    // _fullLandTexture() from painting it.
    if (!sprite) return m_lands->Set(land.Id, nullptr), false;
    const auto skew = m_skews.find(name);
    const float zoom = skew == m_skews.end() ? 1 : skew->second.zoom;
    const bool isGrass = name.starts_with("caodi");
    const engine::Size size = sprite->getContentSize();
    // The sprite still has the settings of the cell drawn before, so all of them are set anew
    // before it goes to m_lands. Grass 60 wide on a cell 120 wide gets a factor of 2, multiplied
    // by the land's own scale.
    sprite->setScaleX(land.ScaleX * (isGrass ? float(grid().CellWidth) / size.width : zoom));
    sprite->setScaleY(land.ScaleY * (isGrass ? float(grid().CellHeight) / size.height : zoom));
    sprite->setRotation(land.Rotate);
    sprite->setOpacity(opacity);
    sprite->setPosition(grid().GetCellPoint(x, y) + (skew == m_skews.end() ? Point() : skew->second.by) +
                        Point(float(land.SkewingX), float(land.SkewingY)));
    m_lands->Set(land.Id, sprite);
    return true;
}

// Shows what the world has stored for the cell, or nothing if it has no land there.
void MapEdit::_redraw(i32 cell) {
    const MapEdit_Data* land = world()->GetMapEdit_LandListData(cell);
    land ? void(_showLand(*land)) : m_lands->Set(cell, nullptr);
}

// ---- painting

// Some layouts have one box for the depth and the skew.
static const char* skewBox(D_Paths& screen, const char* own) { return screen.GetControl(own) ? own : "#EditZOrder"; }

MapEdit_Data MapEdit::_newEntry() {
    // A scale that reads as 0 becomes 1, because a land scaled by 0 couldn't be seen.
    const auto scale = [this](const char* box) { return _real(box) == 0 ? 1 : _real(box); };
    return {.SkewingX = _number(skewBox(*this, "#EditSkewX")),
            .SkewingY = _number(skewBox(*this, "#EditSkewY")),
            .Rotate = _real("#EditRotate"),
            .ZOrder = _number("#EditZOrder"),
            .ScaleX = scale("#EditScaleX"),
            .ScaleY = scale("#EditScaleY")};
}

void MapEdit::_fullLandRange(i32 cell) {
    if (m_selectedPalette.empty()) return;
    // The boxes are read once for the whole square, so its lands share one look and differ only in
    // place and texture.
    const MapEdit_Data look = _newEntry();
    _type("#EditGroup", "");  // painted lands belong to none
    _eachInRange(cell, [&](i32 each) {
        // A cell keeps the texture it got first in this stroke. The texture is drawn by lot, so it
        // would otherwise change whenever the finger passed again.
        if (!m_tempLandData.contains(each)) _fullLandTexture(each, look);
    });
}

// Types 2 to 10 are large and cover their neighbours. Type 1 and a city without a row are not.
static bool isLarge(const StaticDB_GVG& tables, i32 city) {
    constexpr i32 Field = 1, Scenery = 10;
    const BattlePalacesMapCity* row = tables.GetCityData(city);
    return row && row->CityType > Field && row->CityType <= Scenery;
}

void MapEdit::_fullLandTexture(i32 cell, const MapEdit_Data& look) {
    const i32 city = m_paletteCityIds[m_curFullType][size_t(_pickTexture())];
    // A cell covered by a large land can't be painted, whether that land is stored or part of this
    // stroke.
    if (world()->GetMapEdit_OccupyCellListByCellId(cell) || m_pendingOccupy.contains(cell)) return;
    MapEdit_Data land = look;
    land.Id = cell;
    std::tie(land.CellX, land.CellY) = grid().GetMapCellXY(cell);
    land.CityId = city;
    // The picture is tried first, so a large land without one claims no cells. If the claim fails,
    // _redraw() replaces the pale picture with what the world has stored.
    const bool isPainted = _showLand(land, Pale) && (!isLarge(*world(), city) || _claimAround(cell));
    if (!isPainted) return _redraw(cell);
    m_tempLandData.emplace_hint(m_tempLandData.end(), cell, std::move(land));
}

// A large land covers the eight cells around its own. False: some of them aren't free.
bool MapEdit::_claimAround(i32 cell) {
    const MapEdit_MapXML& map = grid();
    const auto [x, y] = map.GetMapCellXY(cell);
    std::vector<i32> around;
    for (i32 row = y - 1; row <= y + 1; ++row)
        for (i32 column = x - 1; column <= x + 1; ++column) {
            const i32 each = map.GetMapCellID(column, row);
            if (each == cell && column == x && row == y) continue;
            const bool isTaken = world()->GetMapEdit_OccupyCellListByCellId(each) || m_pendingOccupy.contains(each);
            // The cells are collected first and claimed after the loop, so a refusal leaves
            // m_pendingOccupy unchanged. A large land at (1,1) would need row 0 and is refused.
            // Stored lands around it are no obstacle in themselves, as fullTempLands() erases
            // them.
            if (!map.has(column, row) || isTaken || m_tempLandData.contains(each)) return false;
            around.push_back(each);
        }
    for (i32 each : around) m_pendingOccupy[each] = cell;
    return true;
}

// Moves the painted lands into the world. onUpdateCellData() uses it too, with a single land.
void MapEdit::fullTempLands() {
    auto& lands = world()->GetMapEdit_LandList();
    std::set<i32> centres;
    for (auto& [cell, land] : m_tempLandData) {
        if (const MapEdit_Data* old = world()->GetMapEdit_LandListData(cell); old && isLarge(*world(), old->CityId))
            centres.insert(cell);
        _showLand(land);
    }
    // Cells covered by the replaced large lands are freed before the new claims are written.
    // Afterwards it would free the new ones as well, since they carry the same centre.
    _uncover(centres);
    for (auto& [cell, land] : std::exchange(m_tempLandData, {})) lands[cell] = land;
    for (const auto& [cell, centre] : std::exchange(m_pendingOccupy, {})) {
        world()->GetMapEdit_OccupyCellList()[cell] = centre;
        // A covered cell has no land of its own; its entry in the list of occupied cells names the
        // centre instead.
        lands.erase(cell);
        _redraw(cell);
    }
}

void MapEdit::_uncover(const std::set<i32>& centres) {
    if (centres.empty()) return;
    std::erase_if(world()->GetMapEdit_OccupyCellList(),
                  [&](const auto& covered) { return centres.contains(covered.second); });
}

void MapEdit::_onAllFullOneFloor() {
    constexpr int Told = 984002;
    constexpr i32 Kinds = 3;
    _tell(Told);
    const MapEdit_MapXML& map = grid();
    for (i32 cell = 1; cell <= map.count(); ++cell) {
        // Cells with a land and cells under a large one are left alone, so this fills just the
        // gaps.
        if (world()->GetMapEdit_LandListData(cell) || world()->GetMapEdit_OccupyCellListByCellId(cell)) continue;
        const auto [x, y] = map.GetMapCellXY(cell);
        // A draw of 2 gives city 201.
        const MapEdit_Data land{.Id = cell, .CellX = x, .CellY = y, .CityId = 100 * randomBetweenInt(Kinds + 1, 1) + 1};
        _showLand(land);
        world()->GetMapEdit_LandList()[cell] = land;
    }
}

// ---- erasing

// A tap on a covered cell means the building that covers it.
void MapEdit::_delLandTexture(i32 cell) {
    _eachInRange(cell, [this](i32 each) {
        if (const i32 centre = world()->GetMapEdit_OccupyCellListByCellId(each)) each = centre;
        const MapEdit_Data* land = world()->GetMapEdit_LandListData(each);
        // The marks are a set, so a land is turned pale once in a stroke, even if several of its
        // covered cells are touched.
        if (land && m_tempLandMarks.insert(each).second) _showLand(*land, Pale);
    });
}

void MapEdit::deleteTempLands() {
    if (m_tempLandMarks.empty()) return;
    for (i32 cell : m_tempLandMarks) {
        world()->GetMapEdit_LandList().erase(cell);
        m_lands->Set(cell, nullptr);
    }
    // The marked cells serve as centres here: whatever the erased lands covered becomes free. Cell
    // 0 then clears the selection, which may have been one of them.
    _uncover(std::exchange(m_tempLandMarks, {}));
    onSelectCell(0);
}

// ---- the selected cell

void MapEdit::onSelectCell(i32 cell) {
    // A covered cell stands for the large land over it, so the centre is selected and its values
    // are shown.
    if (const i32 centre = world()->GetMapEdit_OccupyCellListByCellId(cell)) cell = centre;
    m_selectedCellId = cell;
    const auto [x, y] = grid().GetMapCellXY(cell);
    const MapEdit_Data* land = world()->GetMapEdit_LandListData(cell);
    m_selectArrow->setVisible(cell > 0);
    m_selectArrow->setPosition(grid().GetCellPoint(x, y) + Point(0, float(grid().CellHeight) / 2));
    Visible({{"#Location", cell > 0}, {"#CellDel", land}});
    Text("#LabCell", cell ? std::to_string(cell) : "");
    Text("#Lab8", cell ? FormatText("(%d,%d)", {x, y}) : "");
    Text("#LabNation", cell ? _nationName(world()->GetMapEdit_NationValue(cell)) : "-1");
    // An empty cell leaves the boxes as they are, so their values can be used for painting. With
    // cell 0 the texture and the group are cleared, but scale, rotation and skew stay.
    if (cell && !land) return;
    _type("#EditTexture", land ? std::to_string(land->CityId) : "");
    _type("#EditGroup", land ? land->Group : "");
    if (!land) return;
    _type("#EditScaleX", FormatText("%.3f", {land->ScaleX}));
    _type("#EditScaleY", FormatText("%.3f", {land->ScaleY}));
    _type("#EditRotate", FormatText("%.3f", {land->Rotate}));
    _type("#EditZOrder", std::to_string(land->ZOrder));
    _type(skewBox(*this, "#EditSkewX"), std::to_string(land->SkewingX));
    _type(skewBox(*this, "#EditSkewY"), std::to_string(land->SkewingY));
}

void MapEdit::onUpdateCellData() {
    constexpr int NoCity = 984003, NoRoom = 984004, BadGroup = 984005;
    const MapEdit_Data* old = world()->GetMapEdit_LandListData(m_selectedCellId);
    if (!old) return;
    MapEdit_Data land = _newEntry();
    land.Id = old->Id;
    land.CellX = old->CellX;
    land.CellY = old->CellY;
    // An empty box keeps the city that is there.
    land.CityId = Get<D_EditBox>("#EditTexture")->GetText().empty() ? old->CityId : _number("#EditTexture");
    land.Group = Get<D_EditBox>("#EditGroup")->GetText();
    // The group and the city are checked before anything is marked as pending, so a refusal leaves
    // nothing behind for the next stroke.
    if (!StaticDB_Thorns::IsMapText(land.Group)) return _tell(BadGroup);
    const BattlePalacesMapCity *from = world()->GetCityData(old->CityId), *to = world()->GetCityData(land.CityId);
    if (!to) return _tell(NoCity);
    if (isLarge(*world(), land.CityId)) {
        // fullTempLands() frees the cells around a large land that it replaces. Those already
        // covered are therefore claimed again here, or the land would lose them.
        for (const auto& [covered, centre] : world()->GetMapEdit_OccupyCellList())
            if (centre == land.Id) m_pendingOccupy[covered] = centre;
        const bool isSameKind = from && from->CityType == to->CityType;  // the nations' woods take a single cell each
        // New room is needed only if the land covers nothing yet and its type changes, as when a
        // field becomes a building. _claimAround() adds nothing when it fails, so returning here
        // is enough.
        if (m_pendingOccupy.empty() && !isSameKind && !_claimAround(land.Id)) return _tell(NoRoom);
    }
    m_tempLandData[land.Id] = land;
    fullTempLands();
}
