// The editor's view of the map: the grid, and all that stands on it.
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Developer/CellPictures.h"
#include "Classes/UI/Developer/MapEdit.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "map/MapManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

using engine::Point;
using engine::Rect;
using engine::Size;
using engine::Sprite;

constexpr const char* Line = "ui/res/ConsortiaNew/line_w.png";

static Size window() { return engine::Director::instance()->getWinSize(); }

// Scales the sprite so that its picture fills the given size: one 20 wide drawn 500 wide gets a
// scale of 25. The lower bound of 1 keeps an empty picture from dividing by zero.
static void stretch(Sprite* sprite, Size size) {
    const Size own = sprite->getContentSize();
    sprite->setScaleX(size.width / std::max(own.width, 1.f));
    sprite->setScaleY(size.height / std::max(own.height, 1.f));
}

void MapEdit::_initMapView() {
    constexpr int NationsMap = 58;
    constexpr float Nearest = 2.5f, SpringsBackTo = 2;
    m_mapView = m_mapView.take(new NormalMap);
    m_mapView->init();
    m_mapView->GetScrollView()->zoomCeiling = SpringsBackTo;
    m_mapView->SetZoomMaxScale(Nearest);
    m_mapView->events.touchDown = {this, &MapEdit::_mapTouchBegan};
    m_mapView->events.touchMove = {this, &MapEdit::_mapTouchMove};
    m_mapView->events.touchUp = {this, &MapEdit::_mapTouchedUp};
    m_mapView->events.enterFrame = {this, &MapEdit::Update};
    Get("#CanvasMap")->addChild(m_mapView);

    // Layers hang on the content node, so they scroll and zoom with the map. Their z values set
    // what covers what, from the background at -20 up to the arrow, which must stay above
    // everything else.
    const auto add = [this](auto* layer, int z) {
        m_mapView->GetContentNode()->addChild(layer, z);
        return layer;
    };
    m_lineLayer = add(engine::Node::create(), -10);
    m_bgLayer = add(engine::Node::create(), -20);
    m_lands = add(CellPictures::create(), 1);
    m_decorateLayer = add(engine::Node::create(), 2);
    m_numberLayer = add(engine::Node::create(), 9);
    m_areas = add(CellPictures::create(), 10);
    m_birthLayer = add(engine::Node::create(), 11);
    m_selectArrow = add(Sprite::create("ui/res/arrow_down.png"), 10000);
    m_selectArrow->setAnchor({0.5f, 0});
    for (XmlRow row : MapManager::GetInstance()->GetMapXml(NationsMap).child("Skewing"))
        m_skews[std::string(row("Name"))] = {Point(float(row("X")), float(row("Y"))), float(row("zoom", 1))};

    for (const char* track : {"#HorizontalSlip", "#VerticalSlip"}) {
        Get(track)->SetTouchDownEventEx({this, &MapEdit::_slide});
        Get(track)->SetTouchMoveEventEx({this, &MapEdit::_slide});
    }
}

// The view takes the whole window under the panels, and scrolls on until the map's edges come out from under them.
void MapEdit::_placeMapView() {
    D_Control* canvas = Get("#CanvasMap");
    // The canvas in window coordinates, the part that the panels leave free. MoveTo and _middle
    // work from it, so it has to be measured before they run.
    m_canvas = canvas->nodeToWorld()(Rect({}, canvas->getContentSize()));
    m_mapView->setPosition(canvas->toNode(Point()));
    IScrollView* view = m_mapView->GetScrollView();
    // With a window 1000 wide and a canvas from 200 to 900, the offset runs from -100 to 200: at
    // 200 the map's left edge meets the canvas's left side, and at the other end its right edge
    // can come in to 900.
    view->setMaxScrollOffset(m_canvas.origin);
    view->setMinScrollOffset(Point(m_canvas.maxX() - window().width, m_canvas.maxY() - window().height));
}

Point MapEdit::GetScreenPoint(i32 x, i32 y) const {
    return m_mapView->GetScrollView()->GetScenePoint(grid().GetCellPoint(x, y));
}

// Brings a point of the map to the middle of the canvas. The camera centres on the window, so the
// point is shifted by the distance between the two middles, divided by the zoom to get map units.
// With middles at 500 and 550 and a zoom of 0.5 the camera aims 100 to the left, and the point
// appears at 550.
void MapEdit::MoveTo(Point point) {
    const Point middle = Point(window().width, window().height) / 2;
    point += (middle - Point(m_canvas.midX(), m_canvas.midY())) / m_mapView->GetZoomScale();
    m_mapView->SotpScrolling();
    m_mapView->CameraMoveTo(int(point.x), int(point.y), 0);
}

// ---- the sliders beside the map show and set the place of its middle

Point MapEdit::_middle() const { return m_mapView->ScenePointToMapPoint({m_canvas.midX(), m_canvas.midY()}); }

// Reads the place back from the view in each frame, so the knobs follow a drag, a zoom or MoveTo
// without being told. A knob travels the track's length less its own: on a track of 300, a knob of
// 20 stands at 70 when the middle is at a quarter of the map.
void MapEdit::Update(float) {
    const Size map = grid().GetLayerSize();
    const auto place = [this](const char* path, float across, float up) {
        D_Control* knob = Get(path);
        const Size track = knob->GetCanvas()->getContentSize(), own = knob->getContentSize();
        knob->setPosition(std::clamp(across, 0.f, 1.f) * (track.width - own.width),
                          std::clamp(up, 0.f, 1.f) * (track.height - own.height));
    };
    place("#HorizontalSlip.Selete", _middle().x / map.width, 0);
    place("#VerticalSlip.Selete", 0, _middle().y / map.height);
}

// Serves both tracks and tells them apart by their longer side; the middle's other coordinate
// stays as it is. A touch at 75 on a track of 300 means a quarter of the map. Update then puts a
// knob of 20 at 70, so it is still under the finger.
void MapEdit::_slide(int, int x, int y, D_Control* track) {
    const Point at = track->toNode(Point(float(x), float(y)));
    const Size length = track->getContentSize(), map = grid().GetLayerSize();
    Point middle = _middle();
    if (length.width > length.height)
        middle.x = std::clamp(at.x / length.width, 0.f, 1.f) * map.width;
    else
        middle.y = std::clamp(at.y / length.height, 0.f, 1.f) * map.height;
    MoveTo(middle);
}

// ---- the grid

// Limits the size to what a file can hold.
void MapEdit::_refreshMap() {
    constexpr i32 Most = 500, Widest = 1000;
    constexpr int NoGrid = 984001, CutsOff = 977900;
    const MapEdit_MapXML typed{std::min(_number("#EditX"), Most), std::min(_number("#EditY"), Most),
                               std::min(_number("#EditWidth"), Widest), std::min(_number("#EditHeight"), Widest)};
    if (typed.CellX < 1 || typed.CellY < 1 || typed.CellWidth < 1 || typed.CellHeight < 1) return _tell(NoGrid);
    // Holds its own copy of the size, because it may run when the question is answered, after this
    // method has returned.
    const auto apply = [this, typed] {
        world()->SetMapEdit_MapXML(typed);
        _showMap();
    };
    const auto cutsOff = [&](const auto& cells) {
        return std::ranges::any_of(cells, [&](const auto& entry) {
            // Cells are found by the grid still in force and tested against the typed one, which
            // apply has yet to set.
            const auto [x, y] = grid().GetMapCellXY(entry.first);
            return !typed.has(x, y);
        });
    };
    // Going from 10 to 8 columns with a land in column 9 asks first; growing, or cutting off
    // columns where nothing stands, does not.
    if (cutsOff(world()->GetMapEdit_LandList()) || cutsOff(world()->GetMapEdit_NationList()) ||
        cutsOff(world()->GetMapEdit_BornList()))
        _askUnlessSaved(CutsOff, apply);
    else
        apply();
}

// Files list every cell. Only cells with a visible land get a sprite.
void MapEdit::_showMap() {
    constexpr float Farthest = 2.48f;
    // Entries leave the world's list itself, not just the screen. A CId of 1 or more removes a
    // land whatever its scale; otherwise both scales must be 0.
    std::erase_if(world()->GetMapEdit_LandList(), [](const auto& entry) {
        const MapEdit_Data& land = entry.second;
        return land.CId >= 1 || (land.ScaleX == 0 && land.ScaleY == 0);
    });
    const MapEdit_MapXML& map = grid();
    const Size size = map.GetLayerSize();
    _type("#EditX", std::to_string(map.CellX));
    _type("#EditY", std::to_string(map.CellY));
    _type("#EditWidth", std::to_string(map.CellWidth));
    _type("#EditHeight", std::to_string(map.CellHeight));
    onSelectCell(0);
    _placeMapView();
    m_mapView->GetScrollView()->setContentSize(size);
    const float list = Get("#ListBox")->getContentSize().width;
    // The wider the map, the farther out the zoom may go: a list 300 wide and a map of 4300 give
    // 300 / 4000 * 2.48, about 0.19. For a map under twice the list's width the list itself is the
    // divisor, which rules out zero and negative values.
    m_mapView->SetZoomMinScale(std::min(1.f, list / std::max(size.width - list, list) * Farthest));
    m_mapView->SetZoomScale(m_mapView->GetZoomScale(), 0);  // the map before may have been larger
    MoveTo(Point(size.width, size.height) / 2);
    _drawCell();
    refreshMapTexture();
}

void MapEdit::_drawCell() {
    constexpr float Thin = 1, Thick = 12;
    const MapEdit_MapXML& map = grid();
    const Point half(float(map.CellWidth) / 2, float(map.CellHeight) / 2), up(0, half.y), left(-half.x, 0);
    const Size size = map.GetLayerSize();
    m_lineLayer->removeAllChildren();
    m_numberLayer->removeAllChildren();
    for (const Size& axis : {Size(size.width, Thin), Size(Thick, size.height)}) {
        Sprite* line = Sprite::create(Line);
        line->setColor({255, 0, 255});
        line->setOpacity(Pale);
        line->setPosition(size.width / 2, size.height / 2);
        stretch(line, axis);
        m_lineLayer->addChild(line);
    }
    // Cells are diamonds, and a line follows their corners from the top of the first cell to the
    // left of the last. It takes one line more than there are columns to close the far side. The
    // loop for rows mirrors this to the right.
    for (i32 x = 1; x <= map.CellX + 1; ++x)
        addLineSubline(map.GetCellPoint(x, 1) + up, map.GetCellPoint(x, map.CellY) + left);
    for (i32 y = 1; y <= map.CellY + 1; ++y)
        addLineSubline(map.GetCellPoint(1, y) + up, map.GetCellPoint(map.CellX, y) - left);
    // Index 0 is one cell outside the grid, so the numbers stand beside the first cells and not on
    // them.
    for (i32 x = 1; x <= map.CellX; ++x) _drawNumber(x, map.GetCellPoint(x, 0), false);
    for (i32 y = 1; y <= map.CellY; ++y) _drawNumber(y, map.GetCellPoint(0, y), true);
}

// Hangs the picture by the middle of its top at one end and stretches it to the other. The angle
// counts from straight down, which is why atan2 gets x before y: an end straight below gives 0
// degrees, one as far left as it is below gives 45.
void MapEdit::addLineSubline(Point from, Point to) {
    constexpr float Width = 0.2f, Degrees = 180 / 3.1415927f;
    constexpr u8 Faint = 60;
    Sprite* line = Sprite::create(Line);
    line->setAnchor({0.5f, 1});
    line->setOpacity(Faint);
    line->setScaleX(Width);
    line->setScaleY(from.distance(to) / std::max(line->getContentSize().height, 1.f));
    line->setRotation(std::atan2(from.x - to.x, from.y - to.y) * Degrees);
    line->setPosition(from);
    m_lineLayer->addChild(line);
}

// The digits of rows end near the point, those of columns begin there.
void MapEdit::_drawNumber(int number, Point at, bool isRow) {
    constexpr float Scale = 0.2f, Spacing = 0.35f;
    static constexpr Rect Digits[] = {{0, 0, 30, 42},   {32, 0, 28, 42},  {60, 0, 28, 42},  {88, 0, 28, 42},
                                      {117, 0, 31, 42}, {148, 0, 27, 42}, {176, 0, 30, 42}, {206, 0, 30, 42},
                                      {236, 0, 30, 42}, {267, 0, 30, 42}};
    const std::string text = std::to_string(number);
    for (size_t i = 0; i < text.size(); ++i) {
        const Rect& digit = Digits[text[i] - '0'];
        const float width = digit.size.width, cell = float(grid().CellWidth);
        // In a cell 200 wide the row number 12 starts at 50 - 14 = 36, and its second digit stands
        // 9.8 further on. As a column number it starts at -20 - 9.8 = -29.8.
        const float start = isRow ? cell / 4 - float(text.size() - 1) * width / 2 : -cell / 10 - Spacing * width;
        Sprite* sprite = Sprite::create("animation2/PlayNumber/1.png.pvr.ccz", digit);
        sprite->setScale(Scale);
        sprite->setPosition(at + Point(start + float(i) * Spacing * width, 0));
        m_numberLayer->addChild(sprite);
    }
}

void MapEdit::refreshMapTexture() {
    _dropStroke();
    m_lands->SetGrid(grid());
    m_areas->SetGrid(grid());
    for (const auto& [cell, land] : world()->GetMapEdit_LandList()) _showLand(land);
    for (const auto& [cell, nation] : world()->GetMapEdit_NationList()) _showArea(cell, nation, 255);
    _refreshNationAreaSUM();
    m_decorateLayer->removeAllChildren();
    m_decorateSprites.clear();
    for (const MapEdit_Data& decoration : world()->GetMapEdit_DecorateList())
        m_decorateSprites.push_back(_showDecoration(decoration, 255));
    Grey("#DecorateChange", false);
    m_birthLayer->removeAllChildren();
    m_birthSprites.clear();
    for (const auto& [cell, nation] : world()->GetMapEdit_BornList()) _showBirth(cell);
}

// The tiles overlap, because their edges are frayed.
void MapEdit::refreshMapBG() {
    // The old background stays whenever this gives up, since the layer is emptied only after the
    // last check.
    constexpr float Across = 33, Up = 28, Most = 100'000;
    std::string folder = Get<D_EditBox>("#EditBG")->GetText();
    if (folder.empty()) return;
    if (folder.back() != '/') folder += '/';
    std::vector<engine::Ptr<engine::Texture>> tiles;
    for (const std::string& name : SplitStdString(Get<D_EditBox>("#EditBGName")->GetText(), ","))
        if (engine::Texture* tile = name.empty() ? nullptr : engine::TextureCache::instance()->load(folder + name))
            tiles.push_back(tile);
    if (tiles.empty()) return;
    _type("#EditBG", folder);
    // The last tile's size stands for all of them. One of 466 by 256 gives steps of 400 by 200.
    const Size tile = tiles.back()->getContentSize(), step(tile.width - 2 * Across, tile.height - 2 * Up);
    const Size map = grid().GetLayerSize();
    // A tile no larger than its overlap would give a step of 0 or less, and the loops below would
    // never end. The last test bounds the number of sprites.
    if (step.width < 1 || step.height < 1 || map.width / step.width * (map.height / step.height) > Most) return;
    m_bgLayer->removeAllChildren();
    for (float y = 0; y < map.height; y += step.height)
        for (float x = 0; x < map.width; x += step.width) {
            Sprite* sprite = Sprite::create(tiles[size_t(randomBetweenInt(int(tiles.size()), 0))]);
            sprite->setAnchor({});
            sprite->setPosition(x - Across, y - Up);
            m_bgLayer->addChild(sprite);
        }
}
