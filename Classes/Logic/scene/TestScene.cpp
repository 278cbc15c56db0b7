/*
 * Builds a test map with fixed nodes and lets one touch drive all of them. The touch sends the
 * figure walking, stores the target, turns the turret and advances the changing node. The rest is
 * a chain of events: when the turret stops it launches a shot, the shot's arrival creates an
 * explosion, and the end of the explosion removes it.
 */
#include "Classes/Logic/scene/TestScene.h"

#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

enum E_TestNode {
    House = 1000,
    Store = 1001,
    Tower = 1002,
    Attacker = 1003,
    Figure = 1004,
    Shot = 1005,
    Turret = 1008,
    Changing = 1009,
    Boom = 1010
};

TestScene::TestScene() { init(); }

void TestScene::init() {
    constexpr int Map = 2;
    // The cast is unchecked and relies on Map_Modifyable giving a ModifyableMap.
    m_map = m_map.take(
        static_cast<ModifyableMap*>(MapManager::GetInstance()->GetMap(Map, MapManager::Map_Modifyable, true)));
    m_map->events.touch = {this, &TestScene::MapTouched};
    m_map->events.moveNodeEnd = {this, &TestScene::OnMoveEnd};
    m_map->SetZoomScale(0.5f, 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);

    m_changing = _toCell(Changing, 3, 8);
    for (const auto& [id, column, row] : {std::tuple(House, 5, 14),
                                          {House, 4, 14},
                                          {Store, 10, 14},
                                          {Store, 10, 4},
                                          {Tower, 8, 4},
                                          {Tower, 4, 4},
                                          {Tower, 1, 1}})
        _toCell(id, column, row);
    m_figure = _toPoint(Figure, Action_Stand, {800, 300});
    m_figure->SetMoveEndEvent({this, &TestScene::OnRoleMoveEnd});
    _toPoint(Attacker, Action_Attack + 2, {900, 300});
    _toPoint(Figure, Action_Attack + 6, {700, 300});
    m_turret = _toCell(Turret, 10, 10);
    m_turret->SetPlayStopEvent({this, &TestScene::OnRadarMoveEnd});
    m_turret->PlayAndStop(0, 0, true);
}

INode* TestScene::_toCell(int id, int column, int row) {
    INode* node = NodeManager::GetInstance()->GetNode(id, 1);
    node->Play(0);
    m_map->AddNodeToCell(0, column, row, node, nullptr);
    return node;
}

INode* TestScene::_toPoint(int id, int status, Point at) {
    INode* node = NodeManager::GetInstance()->GetNode(id, 1);
    node->Play(status);
    node->setPosition(at);
    m_map->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
    return node;
}

// ---- touches

// The angle counts from the right, counterclockwise.
static float angleTo(const INode* node, int x, int y) {
    constexpr float Full = 6.2831855f;
    // atan2 gives values from -pi to pi, and the negative ones are moved up by a full turn. A
    // point straight below gives -1.571, which becomes 4.712.
    const float angle = std::atan2(float(y - int(node->getPositionY())), float(x - int(node->getPositionX())));
    return angle < 0 ? angle + Full : angle;
}

void TestScene::MapTouched(int, int x, int y, INode* node) {
    constexpr int Role = 3, Flyer = 4, Statuses = 3;
    constexpr float Sixteenth = 0.3926991f, Frame = 0.2991993f;
    const NodeInfo* info = node ? node->GetNodeInfo() : nullptr;
    // Roles and flyers are not dragged; a touch on other nodes with info starts a move, which
    // OnMoveEnd later accepts.
    if (info && info->type != Role && info->type != Flyer) m_map->MoveNodeBegin(node);
    // A figure that already stands on the point has no direction to walk in, so it keeps its
    // status.
    if (m_figure->getPosition() != Point(float(x), float(y))) {
        const int part = int(angleTo(m_figure, x, y) / Sixteenth);
        // The circle is cut into 16 parts, and each direction covers two of them. Parts 15 and 0
        // meet at the right and both give 6; straight up, parts 3 and 4, gives 5 - 1 = 4; left
        // gives 2 and down gives 0.
        m_direction = part ? (5 - (part - 1) / 2 + 8) % 8 : 6;
        m_figure->Play(Action_Move + m_direction);
        m_figure->MoveTo(1, float(x), float(y));
    }
    // Stored before the turret turns, because OnRadarMoveEnd reads it when the turn ends.
    m_target = Point(float(x), float(y));
    // A full turn is 21 steps of this size, so the number runs from 0 to 20. Straight up is 1.571
    // / 0.299, cut to 5.
    m_turret->PlayAndStop(0, int(angleTo(m_turret, x, y) / Frame), true);
    m_touches = (m_touches + 1) % Statuses;
    m_changing->Play(m_touches);
}

void TestScene::OnMoveEnd(INode*, bool, bool* placed) { *placed = true; }

bool TestScene::OnRoleMoveEnd(INode* figure) {
    figure->Play(Action_Stand + m_direction);
    return true;
}

// ---- the turret fires when it has turned

bool TestScene::OnRadarMoveEnd(INode* turret) {
    // The turn started in init ends without a target, so nothing is fired before the first touch.
    if (!m_target) return true;
    INode* shot = _toPoint(Shot, 0, turret->getPosition());
    shot->SetMoveEndEvent({this, &TestScene::OnFlyerMoveEnd});
    shot->MoveTo(0.5f, m_target->x, m_target->y);
    return true;
}

bool TestScene::OnFlyerMoveEnd(INode* flyer) {
    // The position is read before the flyer leaves the map, since the explosion needs it. Handlers
    // that remove their node return false, the others true.
    const Point at = flyer->getPosition();
    m_map->RemoveNode(flyer);
    INode* boom = NodeManager::GetInstance()->GetNode(Boom, 1);
    boom->SetPlayStopEvent({this, &TestScene::OnBoomPlayStop});
    boom->setPosition(at);
    m_map->AddNode(boom, nullptr, NormalMap::Layer_Ground, 0, 0);
    boom->PlayAndStop(0, 0, false);
    return false;
}

bool TestScene::OnBoomPlayStop(INode* boom) {
    m_map->RemoveNode(boom);
    return false;
}
