#include "Classes/Logic/scene/GuardScene.h"

#include "Classes/Logic/Coop/GuardPlayer.h"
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
    for (int pieces = 0; !LoadMap(pieces);) continue;
    if (GetMap()->GetMapWidth() > 0)
        GetMap()->SetZoomScale(engine::Director::instance()->getWinSize().width * Near / float(GetMap()->GetMapWidth()),
                               0);
    GetMap()->CameraMoveTo(GetMap()->GetMapWidth() / 2, GetMap()->GetMapHeight() / 2, 0);

    MapEvents& events = GetMap()->events;
    m_moveBegins = std::exchange(events.moveNodeBegin, {this, &GuardScene::_moveBegins});
    m_moves = std::exchange(events.nodeMoving, {this, &GuardScene::_moves});
    events.touch = {this, &GuardScene::_touched};
    const AreaInfo& area = GetMap()->GetAreaInfo(0);
    m_square = NodeBase::create("map/MoveBase1.png.pvr.ccz");
    m_square->SetBaseInfo(area, area.cellsX - 2 * Edge, area.cellsY - 2 * Edge, true);
}

void GuardScene::_touched(int area, int x, int y, INode* node) {
    MapTouched(area, x, y, node);
    if (auto* plan = TeamDefendFrame::m_pThis.Shown()) plan->ShowBuildList(false);
}

// ---- the square

void GuardScene::_showSquare() {
    if (m_square->getParent()) return;
    GetMap()->AddAreaBase(m_square);
    m_square->setPosition(GetMap()->GetMapPositionByCell(0, Edge, Edge, false));
    Tool_SetOpacity(m_square, u8(m_opacity));
}

void GuardScene::_moveBegins(INode* node) {
    m_moveBegins(node);
    m_fade = 127.5f;
    _showSquare();
}

void GuardScene::_moves(INode* node, bool valid) {
    m_moves(node, valid);
    _showSquare();
}

// After a move the square fades, so that the towers' range can be seen.
void GuardScene::OnMoveEnd(INode* node, bool ended, bool* flag) {
    SelfScene::OnMoveEnd(node, ended, flag);
    m_fade = -85;
}

void GuardScene::OnFrame(float seconds) {  // the walls don't move
    constexpr float Full = 255;
    if (!m_fade) return;
    m_opacity = std::clamp(m_opacity + m_fade * seconds, 0.f, Full);
    if (m_opacity == 0 || m_opacity == Full) m_fade = 0;
    Tool_SetOpacity(m_square, u8(m_opacity));
}

// Searches row by row, because there is little room.
engine::Point GuardScene::FindRoom(int building) {
    int level = 0;
    const NodeInfo* info = NodeManager::GetInstance()->GetNodeInfo(building, level);
    const int cells = GetMap()->GetAreaInfo(0).cellsX, size = info ? info->outerWidth : cells;
    const auto isFree = [&](int x, int y) {
        for (int cell = 0; cell < size * size; ++cell)
            if (GetMap()->GetNodeByCell(0, x + cell % size, y + cell / size)) return false;
        return true;
    };
    for (int y = Edge; y + size < cells - 1; ++y)
        for (int x = Edge; x + size < cells - 1; ++x)
            if (isFree(x, y)) return engine::Point(float(x + info->road), float(y + info->road));
    return {-1, -1};
}
