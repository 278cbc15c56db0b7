/*
 * Runs the scene in which a player arranges buildings on a square, on top of what SelfScene does.
 * InitGuard loads the map and then puts its own handlers in the place of those for touches and
 * moves, so it must run before the player can touch anything. Touching a building starts its move
 * and chooses it. While it moves, a ground square fades in, and after the move it fades out; the
 * handlers only set the direction of the fade, and OnFrame carries it out.
 */
#include "Classes/Logic/scene/GuardScene.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Coop/GuardPlayer.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "engine/Director.h"
#include "map/NodeInfo.h"
#include "map/NodeManager.h"

constexpr int Edge = 2;  // cells around the square that stay free

void GuardScene::InitPlayer() { m_owner = GetGuardPlayer(); }

void GuardScene::InitGuard() {
    constexpr int Map = 12;
    constexpr float Near = 2.5f;
    Init(Map);
    // The map is loaded in pieces, and the loop goes on until LoadMap reports the end, so
    // everything below can rely on a full map.
    for (int pieces = 0; !LoadMap(pieces);) continue;
    // At this zoom the map is 2.5 windows wide: a window of 1000 and a map of 2000 give 1.25. The
    // check prevents a division by zero.
    if (GetMap()->GetMapWidth() > 0)
        GetMap()->SetZoomScale(engine::Director::instance()->getWinSize().width * Near / float(GetMap()->GetMapWidth()),
                               0);
    GetMap()->CameraMoveTo(GetMap()->GetMapWidth() / 2, GetMap()->GetMapHeight() / 2, 0);

    MapEvents& events = GetMap()->events;
    // The former handler is kept, because _moveBegins calls it before its own work. The other two
    // handlers are simply replaced.
    m_moveBegins = std::exchange(events.moveNodeBegin, {this, &GuardScene::_moveBegins});
    events.nodeMoving = {this, &GuardScene::_moves};
    events.touch = {this, &GuardScene::_touched};
    const AreaInfo& area = GetMap()->GetAreaInfo(0);
    m_square = NodeBase::create("map/MoveBase1.png.pvr.ccz");
    // The square leaves Edge cells free on both sides: an area of 40 cells gets a square of 36,
    // which _showSquare places at cell (2, 2).
    m_square->SetBaseInfo(area, area.cellsX - 2 * Edge, area.cellsY - 2 * Edge, true);
}

// Gives null for no node, for a node without an object and for objects that aren't buildings, so
// callers need only one check.
static Building* buildingOf(const INode* node) {
    auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

// Only a touch chooses a building, whose buttons stay while it moves.
void GuardScene::_touched(int area, int x, int y, INode* node) {
    Building* building = buildingOf(node);
    if (building) {
        MoveNode(node);
    } else {
        SetEllipseBase(nullptr, nullptr);
        MapTouched(area, x, y, node);
    }
    GetGuardPlayer()->Choose(building);
    if (auto* plan = TeamDefendFrame::m_pThis.Shown()) plan->ShowBuildList(false);
}

// ---- the square

void GuardScene::_showSquare() {
    // Later calls during the same move end here, so the square is added once and its running fade
    // isn't disturbed.
    if (m_square->getParent()) return;
    GetMap()->AddAreaBase(m_square);
    m_square->setPosition(GetMap()->GetMapPositionByCell(0, Edge, Edge, false));
    Tool_SetOpacity(m_square, u8(m_opacity));
}

void GuardScene::_moveBegins(INode* node) {
    m_moveBegins(node);
    // 127.5 a second takes the square from invisible to full in two seconds; the -85 in OnMoveEnd
    // takes three seconds back.
    m_fade = 127.5f;
    _showSquare();
}

void GuardScene::_moves(INode*, bool valid) {
    constexpr int Fits = 172, DoesNotFit = 175;
    AudioManager::m_pThis->PlayEffect(valid ? Fits : DoesNotFit);
    _forgetSelectedPlace();
    m_moveValid = valid;
    _showSquare();
}

// Here the square fades, where the home city shows its defence.
void GuardScene::OnMoveEnd(INode* node, bool ended, bool* flag) {
    Building* building = buildingOf(node);
    // Only a valid place is handed to the owner. The cells are read from the node, which already
    // stands there.
    if (*flag && building) {
        m_owner->MoveEndGameObject(building, u16(node->cellX), u16(node->cellY));
        AddDefenseInfo(node, building);
    }
    if (ended) {
        SetSelectedStatus(node, false);
        SetEllipseBase(node, nullptr);
    } else {
        m_moveValid = *flag;
    }
    _showSquare();
    m_fade = -85;
}

void GuardScene::OnFrame(float seconds) {  // the walls don't move
    constexpr float Full = 255;
    if (!m_fade) return;
    m_opacity = std::clamp(m_opacity + m_fade * seconds, 0.f, Full);
    // At either limit the fade is set to zero, so that the following frames return at once.
    if (m_opacity == 0 || m_opacity == Full) m_fade = 0;
    Tool_SetOpacity(m_square, u8(m_opacity));
}

// The free place nearest to the middle, on the cells where drags end, too.
engine::Point GuardScene::FindRoom(int building) {
    int level = 0;
    const NodeInfo* info = NodeManager::GetInstance()->GetNodeInfo(building, level);
    // For an unknown building the size becomes that of the whole area. Neither loop then runs, so
    // info isn't read and the result is (-1, -1).
    const int cells = GetMap()->GetAreaInfo(0).cellsX, size = info ? info->outerWidth : cells;
    const auto isFree = [&](int x, int y) {
        // One counter walks through the whole square: with a size of 3, cell 5 is column 2 of row
        // 1.
        for (int cell = 0; cell < size * size; ++cell)
            if (GetMap()->GetNodeByCell(0, x + cell % size, y + cell / size)) return false;
        return true;
    };
    engine::Point found{-1, -1};
    for (int y = Edge, least = cells; y + size < cells - 1; y += 2)
        for (int x = Edge; x + size < cells - 1; x += 2) {
            const int away = std::max(std::abs(x - cells / 2), std::abs(y - cells / 2));
            // The distance is the larger of the two axes, measured from the corner cell. It is
            // compared first, because isFree looks at size * size cells. Of equally near places
            // the last one found wins.
            if (away > least || !isFree(x, y)) continue;
            least = away;
            // The search covers the outer size with the road around the building, while the result
            // is the cell of the building itself, inside that road.
            found = engine::Point(float(x + info->road), float(y + info->road));
        }
    return found;
}
