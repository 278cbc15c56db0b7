/*
 * Lays out a board of plots on a map and translates between plot numbers and map positions. Init
 * reads the sizes, piece shapes and effects from the map's XML; AddPuzzle and AddBuilding then
 * place things by plot. What is to appear is added hidden, and its showing is queued in m_later
 * for the time in m_showsAt, which then moves on by m_delay. OnFrame counts both down, runs what
 * is due and wipes the path behind the hero.
 */
#include "Classes/Logic/scene/PuzzleScene.h"

#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/SandTable/PuzzleMapRegion.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "engine/Action.h"
#include "map/EffectPlayer2.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;
constexpr int Middle = PuzzleMapRegion::Size / 2;

void PuzzleScene::Init(int id) {
    constexpr float Full = 100, Overview = 0.84f;
    _setMap(id, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &PuzzleScene::MapTouched};
    m_map->SetZoomScale(Full, 0);
    // Overview is a share of whatever scale the map reports after the request for Full, not a
    // scale of its own.
    m_map->SetZoomScale(m_map->GetZoomScale() * Overview, 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);

    const XmlRow file = MapManager::GetInstance()->GetMapXml(id);
    if (!file) return;
    const XmlRow cell = file.child("cell"), puzzles = file.child("puzzles"), action = file.child("Action");
    m_plotSize = cell("w");
    m_center = Point(int(cell("cx")), int(cell("cy")));
    const int grey = cell("DisableColor");
    // The number holds red, green and blue in one byte each: 0x8090A0 gives 128, 144, 160.
    m_grey = {u8(grey >> 16), u8(grey >> 8), u8(grey)};
    m_file = std::string(puzzles("filename"));
    m_scale = puzzles("Scale");
    const float halfPlot = m_map->GetAreaInfo(0).halfCellHeight() * float(m_plotSize);  // pieces hang from its top
    for (XmlRow row : puzzles)
        m_shapes[row("id")] = {engine::Rect(int(row("x")), int(row("y")), int(row("w")), int(row("h"))),
                               Point(float(row("ox")), float(row("oy")) + halfPlot)};
    // Without an Action row things still appear one by one; it takes a row with enabled 0 to turn
    // that off.
    m_appears = !action || int(action("enabled"));
    if (m_appears) m_delay = action("delay");
    m_effects = {action("act1"), action("act2"), action("buildingAct"), action("buildingAct1")};
    m_ground = engine::Ptr<engine::Node>::take(new engine::Node);
    m_map->AddAreaBase(m_ground);
}

// m_path and m_sprites hold plain pointers, so they must be emptied together with the map and
// m_ground. m_later has to go too, or showings still waiting would run for things already removed.
void PuzzleScene::ResetAll() {
    ClearAllPath();
    ActionPlayer::GetInstance()->ClearActionList(true);
    m_map->ClearNode(true);
    m_ground->removeAllChildren();
    m_sprites.clear();
    m_onGrey.clear();
    m_later.clear();
    m_showsAt = 0;
}

// ---- places: the board's rows run to the lower right, its columns to the lower left

Point PuzzleScene::GetCellPosition(int plot) const {
    PuzzleMapRegion::Place at{Middle, Middle};
    PuzzleMapRegion::PuzzleCell2Point(plot, at);
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const float x = float(at.x - Middle), y = float(at.y - Middle);
    // With half cells of 20 by 10 and plots of 5 cells, one step in x moves the plot by (100, -50)
    // and one step in y by (-100, -50). The place (Middle, Middle) lies on m_center.
    return m_center + Point((x - y) * area.halfCellWidth(), -(x + y) * area.halfCellHeight()) * float(m_plotSize);
}

int PuzzleScene::GetCellIdByMapPosition(float x, float y) const {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    const Point from = Point(x, y) - m_center;
    const float right = from.x / area.cellWidth, down = -from.y / area.cellHeight, size = float(m_plotSize);
    // Undoes GetCellPosition. With cells of 40 by 20 and plots of 5, the offset (100, -50) gives
    // right 2.5 and down 2.5, so x is floor(5 / 5 + 0.5) = 1 and y is floor(0.5) = 0, both from
    // Middle. The 0.5 puts the plot's borders around its centre, and floor keeps negative values
    // apart where a plain cast would round them towards zero.
    const auto place = [=](float cells) { return int(std::floor(cells / size + 0.5f)) + Middle; };
    return PuzzleMapRegion::Point2PuzzleCell({place(down + right), place(down - right)});
}

void PuzzleScene::LookAt(int plot, float seconds) {
    const Point at = GetCellPosition(plot);
    m_map->CameraMoveTo(int(at.x), int(at.y), seconds);
}

// A touch outside the board is passed on too, as plot -1.
void PuzzleScene::MapTouched(int, int x, int y, INode*) {
    if (GameLogic::m_pThis->GetState() == State_SandTable)
        GetPuzzlePlayer()->PickUpMapCell(GetCellIdByMapPosition(float(x), float(y)));
}

static void play(engine::Node* node, int effect) {
    if (effect) EffectPlayer2::GetInstance()->Play(node, effect, 0);
}

// ---- the ground

std::vector<engine::Sprite*> PuzzleScene::_pieces(int image) {
    constexpr int Digits = 1000, First = 101;
    std::vector<engine::Sprite*> sprites;
    // Reads the number from its last three digits on and inserts in front, so 101102 yields piece
    // 101, then 102. A group without a shape is skipped, and the loop ends once less than 101 is
    // left.
    for (; image >= First; image /= Digits) {
        const auto shape = m_shapes.find(image % Digits);
        engine::Sprite* sprite = shape == m_shapes.end() ? nullptr : engine::Sprite::create(m_file, shape->second.area);
        if (!sprite) continue;
        sprite->setScale(m_scale);
        sprite->setPosition(shape->second.offset);
        sprites.insert(sprites.begin(), sprite);
    }
    return sprites;
}

// Replaces whatever pieces the plot had. They are hung into m_ground, not into the map's nodes, so
// they take their colour and order from here.
void PuzzleScene::AddPuzzle(int plot, int image, bool isGrey, bool appears) {
    appears = appears && m_appears;
    const auto [first, last] = m_sprites.equal_range(plot);
    for (auto each = first; each != last; ++each) each->second->removeFromParent();
    m_sprites.erase(first, last);
    const Point at = GetCellPosition(plot);
    const std::vector<engine::Sprite*> pieces = _pieces(image);
    for (engine::Sprite* sprite : pieces) {
        sprite->setPosition(sprite->getPosition() + at - m_center);
        // A plot further down has a smaller y and so a higher order, which draws it over those
        // behind it: on a map 3000 high, y 1000 gives 2000 and y 900 gives 2100.
        m_ground->addChild(sprite, int(float(m_map->GetMapHeight()) - at.y));
        m_sprites.emplace(plot, sprite);
        if (!appears) continue;
        sprite->setVisible(false);
        const int effect = sprite == pieces.back() ? m_effects.piece : m_effects.otherPieces;
        // The pieces of one plot share the same time. The Ptr keeps a piece alive if its plot is
        // replaced before the call.
        After(m_showsAt, [piece = engine::Ptr<engine::Node>(sprite), effect] {
            piece->setVisible(true);
            play(piece, effect);
        });
    }
    // Must follow the loop, since it finds the sprites through m_sprites.
    SetPuzzleStatus(plot, isGrey);
    // One delay for the whole plot: with a delay of 0.5, three plots added at once show at 0, 0.5
    // and 1, and m_showsAt ends at 1.5.
    if (appears) m_showsAt += m_delay;
}

// ---- what comes later

void PuzzleScene::After(float seconds, std::function<void()> done) { m_later.push_back({seconds, std::move(done)}); }

void PuzzleScene::WhenShown(std::function<void()> done) {
    // m_showsAt is the time of the next piece, so one delay is taken off to get that of the last:
    // 1.5 - 0.5 = 1 for three plots.
    m_showsAt > 0 ? After(std::max(m_showsAt - m_delay, 0.f), std::move(done)) : done();
}

void PuzzleScene::OnFrame(float seconds) {
    m_showsAt = std::max(m_showsAt - seconds, 0.f);
    // Counted down before anything runs, so that what a callback adds in this frame keeps its full
    // time.
    for (Later& later : m_later) later.left -= seconds;
    const auto isDue = [](const Later& later) { return later.left <= 0; };
    // Searches from the start after each call, because a callback may add to m_later or empty it
    // and so make iterators invalid. For the same reason the function is moved out and its entry
    // erased before it runs. Entries due in the same frame run in the order in which they were
    // added.
    for (auto due = m_later.begin(); (due = std::ranges::find_if(m_later, isDue)) != m_later.end();) {
        const std::function<void()> run = std::move(due->run);
        m_later.erase(due);
        run();  // may add others
    }
    if (const INode* hero = GetPuzzlePlayer()->GetHeroFigure()) _clearPath(hero->getPosition());
}

void PuzzleScene::SetPuzzleStatus(int plot, bool isGrey) {
    const auto [first, last] = m_sprites.equal_range(plot);
    for (auto each = first; each != last; ++each)
        each->second->setColor(isGrey ? m_grey : engine::Color{255, 255, 255});
}

// ---- buildings and figures on the ground

void PuzzleScene::AddBuilding(int plot, INode* node, GameObject* owner, bool isGrey, int layer, bool appears) {
    if (!node) return;
    const NodeInfo* info = node->GetNodeInfo();
    node->setPosition(GetCellPosition(plot) + (info ? Point(info->offsetX, info->offsetY) : Point()));
    // Status 1 is the grey picture, used at the start just for nodes with info on the ground
    // layer.
    node->Play(info && layer == NormalMap::Layer_Ground && isGrey ? 1 : 0);
    m_map->AddNode(node, owner, layer, 0, 0);
    _setGrey(node, isGrey);  // may change before the node appears
    if (!appears || !m_appears) return;
    ActionPlayer::GetInstance()->SetNodeVisible(node, false);  // else the map would show it at once
    // The effect is chosen when the building shows, so a SetBuildingStatus call made while it
    // waits still counts.
    After(m_showsAt, [this, building = engine::Ptr<INode>(node)] {
        if (!building->getParent()) return;  // it was removed meanwhile
        ActionPlayer::GetInstance()->SetNodeVisible(building, true);
        _playState(building);
    });
    m_showsAt += m_delay;
}

void PuzzleScene::_setGrey(const INode* node, bool isGrey) {
    isGrey ? void(m_onGrey.insert(node)) : void(m_onGrey.erase(node));
}

int PuzzleScene::_stateEffect(const INode* node) const {
    return m_onGrey.contains(node) ? m_effects.greyBuilding : m_effects.building;
}

void PuzzleScene::_playState(INode* node) { play(node, _stateEffect(node)); }

void PuzzleScene::RemoveBuilding(GameObject* owner) {
    // m_onGrey knows nodes by address, so the entry must go before the node does; a later node at
    // the same address would otherwise pass for grey. A null node is never in the set, so erasing
    // it does nothing.
    _setGrey(m_map->GetNodeByData(owner), false);
    m_map->RemoveNodeByData(owner);
}

void PuzzleScene::SetBuildingStatus(GameObject* owner, bool isGrey) {
    constexpr i8 Figure = 3;
    INode* node = m_map->GetNodeByData(owner);
    if (!node) return;
    // Recorded first, because _playState picks the effect by it. A frozen figure gets this entry
    // and no effect here.
    _setGrey(node, isGrey);
    const NodeInfo* info = node->GetNodeInfo();
    if (!info || info->type != Figure) {
        // Play is skipped if the picture is already right, so that a repeated call doesn't start
        // it again.
        if (node->statusId != int(isGrey)) node->Play(isGrey);
    } else if (!node->mapFrozen) {
        _playState(node);  // figures have no grey pictures: the effect colours them
    }
}

void PuzzleScene::PlayUpdateAction(int plot) {
    constexpr int Sparks = 20157;
    INode* node = NodeManager::GetInstance()->GetNode(Sparks, 1);
    if (!node) return;
    // The node takes itself off the map when its play stops; nothing else here keeps track of it.
    node->SetPlayStopEvent({this, &PuzzleScene::_onUpdatePlayEnd});
    node->setPosition(GetCellPosition(plot));
    node->Play(1, 0, false);
    m_map->AddNode(node, nullptr, NormalMap::Layer_Upper, 0, 0);
}

// The pieces keep their own offsets around the new node's origin, with no plot position added.
// With kind 0, or if no such node exists, the picture shows bare ground.
engine::Node* PuzzleScene::GetPuzzle(int image, int kind, int level) {
    engine::Node* plot = engine::autorelease(new engine::Node);
    for (engine::Sprite* sprite : _pieces(image)) plot->addChild(sprite);
    if (INode* node = kind ? NodeManager::GetInstance()->GetNode(kind, level) : nullptr) {
        node->Play(0);
        node->PlayWithoutMap();
        plot->addChild(node, 1);
    }
    return plot;
}

// ---- the hero's way

void PuzzleScene::DrawPath(int from, const std::vector<int>& plots) {
    constexpr int Footprint = 2014;
    ClearAllPath();
    Point at = GetCellPosition(from);
    for (int plot : plots) {
        const Point next = GetCellPosition(plot);
        for (int n = 1; n <= m_plotSize; ++n) {  // one on each cell
            INode* mark = NodeManager::GetInstance()->GetNode(Footprint, 1);
            if (!mark) return;
            // With plots 100 apart and 5 cells each, the marks lie at 20, 40, 60, 80 and 100. The
            // start gets none, and a corner gets just one, as the next stretch begins a step after
            // it.
            mark->setPosition(at + (next - at) * (float(n) / float(m_plotSize)));
            mark->Play(0);
            m_map->AddNode(mark, nullptr, NormalMap::Layer_Ground, 0, 0);
            m_path.push_back(mark);
        }
        at = next;
    }
}

// The hero wipes out the marks that he steps on.
void PuzzleScene::_clearPath(Point hero) {
    const AreaInfo& area = m_map->GetAreaInfo(0);
    // The hypotenuse is the step from one cell to its neighbour, so the hero reaches a mark from
    // half a step away.
    const float reach = std::hypot(area.halfCellWidth(), area.halfCellHeight()) / 2;
    const auto isReached = [&](const INode* mark) {
        const Point way = mark->getPosition() - hero;
        return std::hypot(way.x, way.y) <= reach;
    };
    // Looks for the reached mark furthest along the way; base() points just past it. If that is
    // mark 3, marks 0 to 3 go, including those the hero passed between two frames. If none is
    // reached, last equals begin() and nothing is removed.
    const auto last = std::ranges::find_if(m_path.rbegin(), m_path.rend(), isReached).base();
    std::for_each(m_path.begin(), last, [this](INode* mark) { m_map->RemoveNode(mark); });
    m_path.erase(m_path.begin(), last);
}

void PuzzleScene::ClearAllPath() {
    for (INode* mark : std::exchange(m_path, {})) m_map->RemoveNode(mark);
}
