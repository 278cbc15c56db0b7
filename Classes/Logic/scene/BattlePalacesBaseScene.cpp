// The world's map: its floors, its view, and touches on it.
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/GuildWar/GVGLot.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/MapManager.h"

using engine::Node;
using engine::Point;
using engine::Size;
using engine::Sprite;

constexpr int AreaSide = 10;  // floors
constexpr const char* Sheets[] = {"map/40/Map40effect1",       "map/40/Map40ui",           "map/40/cloud",
                                  "animation/21181/21181",     "animation/qishi_0/qishi0", "animation/qishi_1/qishi1",
                                  "animation2/map40/guangzhao"};

static Size window() { return engine::Director::instance()->getWinSize(); }
// Gives null for an id without a city, which callers have to check; the player object must exist.
static const BattlePalacesMapCity* cityOf(int id) { return Player_GVG::m_pThis->GetDB(GVG_Present)->GetCityData(id); }
static bool isLargeCity(int id) {
    const BattlePalacesMapCity* city = cityOf(id);
    return city && city->CityType > City_Field && city->CityType != City_Scenery;
}

BattlePalacesBaseScene::BattlePalacesBaseScene(const World& world) : m_world(world) {}
BattlePalacesBaseScene::~BattlePalacesBaseScene() = default;

void BattlePalacesBaseScene::Init() {
    // Worlds without a largest zoom are fitted to the window: a width of 1920 gives 1.5, by which
    // the smallest and the first zoom are multiplied.
    const float scale = m_world.maxZoom > 0 ? 1 : window().width / 1280;
    // Also empties `touched`, so a handler has to be set after Init.
    _clear();
    auto* frames = engine::SpriteFrameCache::instance();
    for (const char* sheet : Sheets) frames->addSheet(std::string(sheet) + ".plist", std::string(sheet) + ".png");
    const std::string floors = std::string("map/40/") + m_world.floors;
    frames->addSheet(floors + ".plist", floors + ".png");

    _setMap(m_world.map, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &BattlePalacesBaseScene::MapTouched};
    m_map->events.touchDown = {this, &BattlePalacesBaseScene::OnTouchDown};
    m_map->SetZoomMinScale(scale * m_world.minZoom);
    if (m_world.maxZoom > 0) m_map->SetZoomMaxScale(m_world.maxZoom);
    m_map->SetZoomScale(scale * m_world.zoom, 0);
    const AreaInfo& area = m_map->GetAreaInfo(0);
    // Everything in the layers is placed relative to this point. Add it to get a point of the map,
    // and subtract it on the way back.
    m_middle = Point(area.positionX, area.positionY);
    m_cell = Size(area.cellWidth, area.cellHeight);
    _readConfig();

    Node* root = Node::create();
    m_map->AddAreaBase(root);
    for (size_t i = 0; i < m_layers.size(); ++i) {
        m_layers[i] = Node::create();
        root->addChild(m_layers[i], int(i));
    }
    // Gives the colours the same depth as the layer of the pictures, instead of the one from their
    // place in the list.
    if (m_world.raisesColours) root->reorderChild(m_layers[Layer_Colours], Layer_Pictures);
}

void BattlePalacesBaseScene::_readConfig() {
    const XmlRow file = MapManager::GetInstance()->GetMapXml(m_world.map);
    if (const XmlRow config = file.child("MapConfig")) {
        m_floorScale = config("FloorScale", 1);
        m_land = Size(float(config("LandWidth")), float(config("LandHeight")));
    }
    for (XmlRow row : file.child("Skewing"))
        m_skews[std::string(row("Name"))] = {Point(float(row("X")), float(row("Y"))), float(row("zoom", 1))};
    for (auto [section, border] : {std::pair("Mountains", &m_mountains), {"Cloud", &m_clouds}})
        for (XmlRow row : file.child(section)) *border = {row("X"), row("Y"), row("D"), row("I")};
}

// Forgets the pictures without taking them off the map, so ResetAll removes them first. A zoom of
// 0 makes the next _watchView see a change and refresh the view.
void BattlePalacesBaseScene::_clear() {
    m_layers = {};
    m_highlight = nullptr;
    m_highlighted = 0;
    m_isDragged = m_isLocating = m_hasArrived = false;
    m_covered.clear();
    m_camps.clear();
    m_areas.clear();
    for (auto& marks : m_marks) marks.clear();
    m_signs.clear();
    m_abandonEnds.clear();
    m_paths.clear();
    m_followed = -1;
    m_tapAfter = 0;
    m_zoom = 0;
    touched = {};
}

// Afterwards the layers are null, which is what RefreshView, OnFrame and LocationFloorId test
// before they do anything.
void BattlePalacesBaseScene::ResetAll() {
    if (!m_map) return;
    ActionPlayer::GetInstance()->ClearActionList(true);
    m_map->RemoveAreaBase();
    m_map->ClearNode(true);
    _clear();
}

// ---- floors

void BattlePalacesBaseScene::_cover(int floor) {
    // A large city takes up the floors around its own. Each of them points to the city's floor,
    // which _mainOf gives back; a floor that isn't covered is its own main floor.
    m_world.grid.around(floor, 1, [&](int covered) { m_covered[covered] = floor; });
}

int BattlePalacesBaseScene::_mainOf(int floor) const {
    const auto found = m_covered.find(floor);
    return found == m_covered.end() ? floor : found->second;
}

// All large cities have to be covered before RefreshView makes the first areas, since _addBuilding
// draws nothing on a covered floor. A centre outside the world is replaced by floor 1.
void BattlePalacesBaseScene::CreateMaps(int centre) {
    if (!m_map) return;
    for (int floor = 1; floor <= m_world.grid.count(); ++floor)
        if (isLargeCity(_cityOf(floor))) {
            _cover(floor);
            const BattlePalacesMapCity* city = cityOf(_cityOf(floor));
            UpdateBuildingsInfoNode(floor, GetTextInfo(u32(city->CityName)), city->Level, 0);
        }
    _addLand();
    _addBorders();
    const Point at = GetFloorPoint(m_world.grid.has(centre) ? centre : 1);
    m_map->CameraMoveTo(int(at.x), int(at.y), 0);
    RefreshView();
}

// Lays tiles under the whole map, from the bottom up, so that each lies over the edge of the one above it.
void BattlePalacesBaseScene::_addLand() {
    // The sizes are divisors below, and they may be missing from the map's configuration.
    if (m_land.width <= 0 || m_land.height <= 0) return;
    // Rounded up so that the last tile reaches the edge: a width of 5000 with tiles of 1024 needs
    // 5 columns.
    const int columns = int(std::ceil(float(m_map->GetMapWidth()) / m_land.width));
    const int rows = int(std::ceil(float(m_map->GetMapHeight()) / m_land.height));
    for (int row = rows; row > 0; --row)
        for (int column = columns; column > 0; --column) {
            Sprite* tile = Sprite::create(rand() % 2 ? "map/40/map0.png" : "map/40/map1.png");
            tile->setScale(m_map->GetAreaInfo(0).baseScale);
            tile->setPosition((float(column) - 0.5f) * m_land.width - m_middle.x,
                              m_middle.y + m_land.height / 1.5f - float(row) * m_land.height);
            m_layers[Layer_Surface]->addChild(tile, -Top);
        }
}

// Calls back for each step of a line but its ends.
static void walk(Point from, Point to, int step, const std::function<void(Point at)>& visit) {
    // A length of 100 with a step of 30 gives the points at 30, 60 and 90; with a length of 90 the
    // last one is 60. A step of 0 visits nothing instead of looping forever, and for a length of 0
    // the division isn't reached.
    const Point way = to - from;
    const float length = way.length();
    for (float at = float(step); step > 0 && at < length; at += float(step)) visit(from + way * (at / length));
}

// The lines form a diamond: left to bottom, left to top, right to bottom, right to top, and
// _addBorders relies on this order. With a positive rise the two lines of a side cross near its
// corner; a negative one leaves a gap between them, 100 points wide for -50.
BattlePalacesBaseScene::Lines BattlePalacesBaseScene::_linesAround(const Border& border, Point outside,
                                                                   int rise) const {
    const Point end = m_middle + outside + Point(float(border.x), float(border.y + border.rise));
    const float up = float(rise);
    return {{{{-end.x, up}, {0, -end.y}},
             {{-end.x, -up}, {0, end.y}},
             {{end.x, up}, {0, -end.y}},
             {{end.x, -up}, {0, end.y}}}};
}

void BattlePalacesBaseScene::_addBorders() {
    constexpr float Mountain = 3, Cloud = 12;
    constexpr int Beyond = 3;  // more clouds beside each one, until one covers the map's edge
    const auto add = [this](Sprite* picture, Point at, float scale, int depth) {
        picture->setScale(scale);
        picture->setPosition(at);
        m_layers[Layer_Border]->addChild(picture, depth);
    };
    for (const auto& [from, to] : _linesAround(m_mountains, m_world.mountains, m_mountains.rise))
        walk(from, to, m_mountains.step, [&](Point at) {
            Sprite* mountain = Sprite::createWithFrameName(std::string(m_world.floors) + "mountains1.png");
            add(mountain, at, Mountain, 0);
            if (Player_GVG::m_pThis->IsGVGThorns() && rand() % 3)
                mountain->setScaleX(-Mountain);  // else all look alike
        });
    const float edge = float(m_map->GetMapWidth()) / 2;
    Lines clouds = _linesAround(m_clouds, m_world.clouds, -m_clouds.rise);
    const float gap = m_world.cloudGap;
    // Changes the two upper lines alone: with a gap of 100 they start 100 further out and end 100
    // lower.
    clouds[1] = {clouds[1].first - Point(gap, 0), clouds[1].second - Point(0, gap)};
    clouds[3] = {clouds[3].first + Point(gap, 0), clouds[3].second + Point(0, gap)};
    for (const auto& [from, to] : clouds)
        walk(from, to, m_clouds.step,
             [&, outward = Point(float(from.x < 0 ? -m_clouds.step : m_clouds.step), 0)](Point at) {
                 // Up to three more clouds follow, each a step further out. The test comes after a
                 // cloud was added, so the one that passes the map's edge is still drawn.
                 for (int more = 0; more <= Beyond; ++more, at = at + outward) {
                     add(Sprite::create("ui/res/interlude/cloud1.png"), at, Cloud, Top);
                     if (more && std::abs(at.x) > edge) break;
                 }
             });
}

void BattlePalacesBaseScene::_addBuilding(Area& area, int floor) {
    const bool isCamp = m_camps.contains(floor);
    // A camp uses the shared camp entry instead of the floor's own city. Covered floors get null
    // and stay without a picture.
    const BattlePalacesMapCity* city =
        _mainOf(floor) == floor ? cityOf(isCamp ? GVGLot::Camp : _cityOf(floor)) : nullptr;
    if (!city || city->CityRes.size() < 2) return;
    const auto skew = m_skews.find(city->CityRes);
    Sprite* picture = Sprite::createWithFrameName(m_world.floors + city->CityRes + ".png");
    picture->setScale(m_floorScale * (isCamp || skew == m_skews.end() ? 1 : skew->second.zoom));
    const Point at = _at(floor);
    picture->setPosition(at + (skew == m_skews.end() ? Point() : skew->second.by));
    if (!isCamp) _adjust(*picture, floor);
    // Pictures lower on the map get a greater depth, -200 against -300, and so stand in front of
    // those behind them.
    m_layers[city->CityType == City_Field ? Layer_Fields : Layer_Pictures]->addChild(picture, int(-at.y));
    area.buildings.push_back(picture);
}

// The tiles go with their common node, but the buildings lie in layers shared by all areas and
// have to be taken out one by one. The pointers are of no use afterwards, so _showAreas erases the
// entry at once.
void BattlePalacesBaseScene::Area::remove() const {
    grass->removeFromParent();
    for (Node* building : buildings) building->removeFromParent();
}

void BattlePalacesBaseScene::_makeArea(Area& area, WorldGrid::Cell first) {
    area.grass = Node::create();
    area.grass->setPosition(Player_GVG::m_pThis->IsGVGThorns() ? 0.f : 2.f, 0);
    for (int y = first.y; y < first.y + AreaSide; ++y)
        for (int x = first.x; x < first.x + AreaSide; ++x) {
            // An area at the border can reach beyond the world.
            if (!m_world.grid.has({x, y})) continue;
            // Neighbouring floors differ in whether x + y is odd, which gives a chequered pattern.
            Sprite* grass =
                Sprite::createWithFrameName(std::string(m_world.floors) + ((x + y) % 2 ? "caodi2.png" : "caodi1.png"));
            grass->setPosition(_pointOf({x, y}));
            grass->setScale(m_floorScale * m_world.grass);
            area.grass->addChild(grass);
            _addBuilding(area, m_world.grid.id({x, y}));
        }
    m_layers[Layer_Grass]->addChild(area.grass);
}

// Areas that have just left the view are kept for a while.
void BattlePalacesBaseScene::_showAreas() {
    const WorldGrid& grid = m_world.grid;
    const Size size = m_cell * float(AreaSide);
    for (int y = grid.first; y <= grid.last(); y += AreaSide)
        for (int x = grid.first; x <= grid.last(); x += AreaSide) {
            // The middle between the points of the area's first and last floor. The id of the
            // first floor is also the key in m_areas.
            const Point middle = (_pointOf({x, y}) + _pointOf({x + AreaSide - 1, y + AreaSide - 1})) / 2;
            const auto found = m_areas.find(grid.id({x, y}));
            if (found == m_areas.end()) {
                if (_isInView(middle, size)) _makeArea(m_areas[grid.id({x, y})], {x, y});
            } else if (!_isInView(middle, size * 2)) {
                // Tested with twice the size that is used for making an area, so that small
                // movements back and forth don't make and remove the same pictures again and
                // again.
                found->second.remove();
                m_areas.erase(found);
            }
        }
}

// ---- points

Point BattlePalacesBaseScene::GetFloorPoint(int floor) const { return m_middle + _at(floor); }

// Gives 0 for a point outside the world, unless the nearest floor is asked for.
int BattlePalacesBaseScene::GetFloorID(Point point, bool nearest) const {
    const WorldGrid::Cell cell = _cellAt(point - m_middle);
    if (!m_world.grid.has(cell) && !nearest) return 0;
    return m_world.grid.id(m_world.grid.clamped(cell));
}

int BattlePalacesBaseScene::GetCentreFloor() const { return m_map ? GetFloorID(m_map->GetCameraPoint(), true) : 1; }

Point BattlePalacesBaseScene::GetScreenPoint(int floor) const {
    const Point at = GetFloorPoint(floor);
    return m_map->GetScenePointByMapPos(int(at.x), int(at.y));
}

bool BattlePalacesBaseScene::_isInView(Point point, Size size) const {
    constexpr float Margin = 50, Below = 100;  // because tall pictures stand on floors below the view
    const float zoom = m_map->GetZoomScale();
    // The offset is the negative corner of the view, multiplied by the zoom: -600 at zoom 2 means
    // 300 on the map. `point` is relative to the middle, so the corner has to be too.
    const Point low = m_map->getContentOffset() * (-1 / zoom) - m_middle;
    const Point high = low + Point(window().width, window().height) / zoom;
    const float x = size.width / 2 + Margin, y = size.height / 2 + Margin;
    // True as soon as the rectangle around the point, with its margins, overlaps the view.
    return point.x + x > low.x && point.x - x < high.x && point.y + y + Below > low.y && point.y - y < high.y;
}

// ---- the view

void BattlePalacesBaseScene::RefreshView() {
    if (!m_map || !m_layers[0]) return;
    m_isOutdated = false;
    _showAreas();
    // Land and borders are made once by CreateMaps and just hidden here, while floors are made and
    // removed by area.
    for (E_Layer layer : {Layer_Surface, Layer_Border})
        for (Node* picture : m_layers[layer]->getChildren())
            picture->setVisible(_isInView(picture->getPosition(), picture->getContentSize() * picture->getScale()));
    for (int kind = 0; kind < Mark_Count; ++kind)
        for (const auto& [floor, mark] : m_marks[size_t(kind)]) _show(E_Mark(kind), floor, mark);
}

void BattlePalacesBaseScene::OnFrame(float seconds) {
    if (!m_map || !m_layers[0]) return;
    // Finished paths are collected first, because removing one inside the loop would change the
    // map that is being walked.
    std::vector<int> over;
    for (auto& [id, path] : m_paths) {
        path.left -= seconds;
        // The time is counted down here and corrected only when it is more than 1.5 s off, so
        // small differences don't make the knight jump: 10 against 8.4 is replaced, 10 against 9
        // is kept.
        if (std::abs(path.left - path.march->left) > 1.5f) path.left = path.march->left;
        _placePath(path);
        if (path.march->left <= 0) over.push_back(id);
    }
    for (int id : over) _removePath(id);
    // Moves the camera before _watchView, so that the new view is refreshed in the same frame.
    if (const Node* knight = GetKnight(m_followed)) {
        const Point at = m_middle + knight->getPosition() + KnightsPicture;
        m_map->CameraMoveTo(int(at.x), int(at.y), 0);
    }
    _watchView(seconds);
}

void BattlePalacesBaseScene::_watchView(float seconds) {
    constexpr float Moved = 25, Rest = 0.05f;
    const bool zooms = m_map->GetZoomScale() != m_zoom, moves = zooms || m_map->getContentOffset() != m_offset;
    m_resting = moves ? 0 : m_resting + seconds;
    // The highlight goes once the view has rested for 0.05 s after a drag, not during it.
    if (m_isDragged && m_resting >= Rest) {
        m_isDragged = false;
        HideHighlightEffect();
    }
    if (!moves && !m_isOutdated) return;
    // Not on the way to a floor, as it could stop the camera before it arrives. The offset is read
    // afterwards because this call may move the view.
    if (!m_isLocating) _keepInside();
    m_offset = m_map->getContentOffset();
    m_zoom = m_map->GetZoomScale();
    // Zooming shifts the offset too, so the distance of a drag is measured anew from here.
    if (zooms) m_restOffset = m_offset;
    const Point way = m_offset - m_restOffset;
    // The first movement by touch after an arrival counts as a drag however short it is. The flag
    // is used up only if the view moves under a touch, because && stops before the exchange
    // otherwise.
    const bool isFirst = moves && m_map->GetScrollView()->TouchedCount() && std::exchange(m_hasArrived, false);
    const bool isFar = isFirst || std::abs(way.x) >= Moved || std::abs(way.y) >= Moved;
    // The camera's own way to a floor must not count as a drag, or its end would hide the
    // highlight.
    m_isDragged |= isFar && !m_isLocating;
    if (isFar || zooms) GVGMainFrame::m_pThis->MapMoveNotify();
    RefreshView();
}

// The corners of the view must stay in a diamond around the world, which grows as the player zooms out.
void BattlePalacesBaseScene::_keepInside() {
    const float zoom = m_map->GetZoomScale();
    const Point screen(window().width, window().height);
    // Half the width and height of the diamond; the factor 2 - zoom makes it larger at a small
    // zoom.
    const Point size =
        m_middle + screen * (2 - zoom) - Point(m_world.inset.x * m_cell.width, m_world.inset.y * m_cell.height);
    const Point seen = screen / (2 * zoom), at = m_map->GetCameraPoint() - m_middle;
    // The height of the diamond above the view's outer corner, less half the view. With a size of
    // 2000 by 1000, half a view of 400 by 200 and the camera at x 600, it is 1000 * (1 - 1000 /
    // 2000) - 200 = 300.
    const float highest = size.y * (1 - (std::abs(at.x) + seen.x) / size.x) - seen.y;
    // If the view doesn't fit at this x, the limit is 0 and the camera goes to the middle height.
    // Its x is left as it is.
    if (std::abs(at.y) <= std::max(highest, 0.f)) return;
    // Scrolling that still runs on would carry the view out again.
    m_map->SotpScrolling();
    m_map->CameraMoveTo(int(m_middle.x + at.x), int(m_middle.y + std::copysign(std::max(highest, 0.f), at.y)), 0);
}

void BattlePalacesBaseScene::LocationFloorId(int floor, bool tapAfter) {
    constexpr float PerPoint = 0.0001f, Longest = 0.8f, Rest = 0.05f;
    if (!m_map || !m_layers[0] || !m_world.grid.has(floor)) return;
    // A followed knight would pull the camera back in each frame.
    StopFollowKnight();
    HideHighlightEffect();
    GVGMainFrame::m_pThis->MapMoveNotify();
    const Point at = GetFloorPoint(floor);
    const Point from = m_map->GetCameraPoint();
    // 3000 points take 0.3 s, and from 8000 points on the time stays at 0.8 s.
    const float seconds = std::min((at - from).length() * PerPoint, Longest);
    m_map->SotpScrolling();
    m_map->CameraMoveTo(int(at.x), int(at.y), seconds);
    m_isLocating = true;
    m_isDragged = false;
    m_tapAfter = tapAfter ? floor : 0;
    // An action like the way itself, so that it ends later even if there are few frames a second.
    using namespace engine::act;
    // Drops the arrival of an earlier call, which would otherwise end this way too soon.
    m_layers[0]->stopAllActions();
    m_layers[0]->runAction(sequence({delay(seconds + Rest), call([this] { _arrive(); })}));
}

// Starts the measuring of drags at the place reached, so that the way there isn't counted. The
// waiting floor is cleared before it is touched and can't be used twice.
void BattlePalacesBaseScene::_arrive() {
    m_isLocating = false;
    m_hasArrived = true;
    m_restOffset = m_map->getContentOffset();
    if (const int floor = std::exchange(m_tapAfter, 0)) DoMapTouchedCell(floor);
}

// ---- touches

// After a touch the view no longer follows a knight.
bool BattlePalacesBaseScene::OnTouchDown(int, int) {
    StopFollowKnight();
    m_restOffset = m_map->getContentOffset();
    return false;
}

void BattlePalacesBaseScene::MapTouched(int, int x, int y, INode*) {
    const Point point{float(x), float(y)};
    // A touch by the player cancels the one that waits for the camera's arrival.
    m_tapAfter = 0;
    // Knights are asked before the floor under them; while the report is shown, neither gets the
    // touch.
    if (GameLogic::m_pThis->GetState() == State_GuildWarReport || _touchKnight(point - m_middle)) return;
    if (const int floor = GetFloorID(point)) DoMapTouchedCell(floor);
}

void BattlePalacesBaseScene::DoMapTouchedCell(int floor) {
    // A floor outside the world becomes 0 and ends the method. Otherwise _touchedFloor decides
    // which floor stands for the touched one.
    floor = m_world.grid.has(floor) ? _touchedFloor(floor) : 0;
    if (!floor || !m_map) return;
    m_restOffset = m_map->getContentOffset();
    _highlight(floor);
    const Point at = GetScreenPoint(floor);
    if (touched) touched(floor, int(at.x), int(at.y));
}

void BattlePalacesBaseScene::_highlight(int floor) {
    constexpr float Half = 0.5f;
    HideHighlightEffect();
    const bool isLarge = _isLarge(floor);
    Sprite* frame = Sprite::createWithFrameName(isLarge ? "Map40effect1select3.png" : "Map40effect1select.png");
    const float scale = m_floorScale * m_world.frame;
    frame->setPosition(_at(floor) + engine::Point(m_world.frameX, 0));
    frame->setScale(scale);
    frame->runAction(engine::act::forever(
        engine::act::sequence({engine::act::scaleTo(Half, scale * 1.1f), engine::act::scaleTo(Half, scale)})));
    m_layers[Layer_Colours]->addChild(frame, Top);
    m_highlight = frame;
    // Set before the manor's mark is shown again. HideHighlightEffect likewise clears it first and
    // passes on the former floor.
    m_highlighted = floor;
    _showManor(floor);
}

void BattlePalacesBaseScene::HideHighlightEffect() {
    // The exchange makes a second call harmless: there is no frame left to remove.
    if (Node* highlight = std::exchange(m_highlight, nullptr)) highlight->removeFromParent();
    _showManor(std::exchange(m_highlighted, 0));
}

void BattlePalacesBaseScene::_showManor(int floor) {
    const auto manor = m_marks[Mark_Manor].find(floor);
    if (manor != m_marks[Mark_Manor].end()) _show(Mark_Manor, floor, manor->second);
}

// Marks the plots around this one, which have to be held first.
void BattlePalacesBaseScene::PlaySurroundingEffect(int floor) {
    constexpr float Half = 0.5f;
    constexpr int Times = 3;
    if (!m_map) return;
    // A large city is searched two floors wide, since the floors next to its middle belong to
    // itself; large cities are then skipped.
    m_world.grid.around(floor, _isLarge(floor) ? 2 : 1, [&](int near) {
        if (near == floor || _isLarge(near)) return;
        Sprite* frame = Sprite::createWithFrameName("Map40effect1select.png");
        frame->setPosition(_at(near));
        frame->setScale(m_floorScale * m_world.frame);
        // Starts invisible because each round begins with a fade in. Three rounds of 1 s follow,
        // and then the frame removes itself, so no pointer to it is kept.
        frame->setOpacity(0);
        frame->runAction(engine::act::sequence(
            {engine::act::repeat(engine::act::sequence({engine::act::fadeIn(Half), engine::act::fadeOut(Half)}), Times),
             engine::act::removeSelf()}));
        m_layers[Layer_Paths]->addChild(frame);
    });
}
