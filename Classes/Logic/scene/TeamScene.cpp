#include "Classes/Logic/scene/TeamScene.h"

#include "Classes/Logic/City/Building.h"
#include "engine/Director.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Point;

constexpr int Border = 2;  // cells around each area that stay free

void TeamScene::Init(int map) {
    _setMap(map, MapManager::Map_Normal, true);
    m_map->events.touch = {this, &TeamScene::MapTouched};
    if (m_map->GetMapWidth() > 0)
        m_map->SetZoomScale(engine::Director::instance()->getWinSize().width / float(m_map->GetMapWidth()), 0);
    m_map->CameraMoveTo(m_map->GetMapWidth() / 2, m_map->GetMapHeight() / 2, 0);
    const AreaInfo& area = m_map->GetAreaInfo(0);
    m_marker = NodeBase::create();
    m_marker->SetBaseInfo(area, area.cellsX - 2 * Border, area.cellsY - 2 * Border, true);
    m_map->AddAreaBase(m_marker);
    SetSelectedArea(-1);
    m_blockNode = MapManager::GetInstance()->GetMapXml(map).child("AreaBlock")("NodeId");
}

void TeamScene::ResetAll() {
    m_blocks.clear();
    BaseScene::ResetAll();
}

void TeamScene::MapTouched(int area, int, int, INode*) {
    if (area >= 0) m_touched(area);
}

void TeamScene::SetSelectedArea(int area) {
    m_marker->setVisible(area >= 0);
    if (area >= 0) m_marker->setPosition(m_map->GetMapPositionByCell(area, Border, Border, false));
}

void TeamScene::SetAreaEnabled(int area, bool enabled) {
    if (enabled == m_blocks.contains(area)) return;
    if (!enabled) {
        m_map->RemoveNode(m_blocks[area]);
        m_blocks.erase(area);
        return;
    }
    INode* block = NodeManager::GetInstance()->GetNode(m_blockNode, 1);
    if (!block) return;
    const AreaInfo& info = m_map->GetAreaInfo(area);
    block->Play(0);
    block->setPosition(info.positionX, info.positionY);
    m_map->AddNode(block, nullptr, NormalMap::Layer_Below, 0, 0);
    m_blocks[area] = block;
}

// ---- buildings

int TeamScene::GetAreaCells() const { return m_map->GetAreaInfo(0).cellsX - 2 * Border; }

bool TeamScene::AddBuilding(int area, Building* building) {
    INode* node = NodeManager::GetInstance()->GetNode(building->baseId, building->GetNodeLvl());
    if (!node) return false;
    node->Play(0);
    if (!m_map->AddNodeToCell(area, building->x + Border, building->y + Border, node, building)) return false;
    _joinAround(area, node->cellX, node->cellY);
    return true;
}

void TeamScene::Remove(GameObject* object) {
    INode* node = object->node;
    if (!node) return;
    const int area = node->cellLayer, x = node->cellX, y = node->cellY;
    m_map->RemoveNode(node);
    if (area >= 0) _joinAround(area, x, y);
}

static bool isWall(const INode* node) {
    const auto* object = node ? static_cast<GameObject*>(node->GetData()) : nullptr;
    return object && object->type == Object_Building && static_cast<const Building*>(object)->IsWall();
}

INode* TeamScene::GetWall(int area, int x, int y) {
    const AreaInfo& info = m_map->GetAreaInfo(area);
    const int inner = info.cellsX - 2 * Border;
    int column = area % Across, row = area / Across;
    const auto enter = [=](int& cell, int& place) {
        const int step = cell < Border ? -1 : cell >= Border + inner ? 1 : 0;
        cell -= step * inner;
        place += step;
    };
    enter(x, column);
    enter(y, row);
    if (std::min(column, row) < 0 || std::max(column, row) >= Across) return nullptr;
    INode* node = m_map->GetNodeByCell(row * Across + column, x, y);
    return isWall(node) ? node : nullptr;
}

void TeamScene::_join(INode* wall) {
    enum { Alone, Both, Above, Left };
    if (!wall) return;
    const bool left = GetWall(wall->cellLayer, wall->cellX - 2, wall->cellY);
    const bool above = GetWall(wall->cellLayer, wall->cellX, wall->cellY - 2);
    wall->Play(left && above ? Both : above ? Above : left ? Left : Alone);
}

void TeamScene::_joinAround(int area, int x, int y) {
    _join(GetWall(area, x, y));
    _join(GetWall(area, x + 2, y));
    _join(GetWall(area, x, y + 2));
}
