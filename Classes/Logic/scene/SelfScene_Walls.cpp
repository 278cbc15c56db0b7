#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Logic/scene/WallNode.h"

using engine::Point;

static constexpr int WallSize = 2;  // cells from a wall to the next one

static Building* buildingOf(const INode* wall) { return static_cast<Building*>(wall->GetData()); }

bool SelfScene::_isWall(int x, int y) const {
    const u8 value = GetCellValue(x, y);
    return value >= 151 && value <= 200;
}

// The wall itself, then the walls on both sides of it.
std::vector<INode*> SelfScene::_wallsAlong(INode* wall, int stepX, int stepY) {
    std::vector<INode*> line = {wall};
    for (int side : {-1, 1}) {
        for (int k = side;; k += side) {
            const int x = wall->cellX + stepX * k, y = wall->cellY + stepY * k;
            INode* next = _isWall(x, y) ? GetMap()->GetNodeByCell(wall->cellLayer, x, y) : nullptr;
            if (!next || !next->GetData()) break;
            line.push_back(next);
        }
    }
    return line;
}

void SelfScene::SelectAllWall() {
    INode* selected = m_selected;
    if (!selected || !m_moveValid || selected == m_walls || !selected->GetData()) return;
    GetMap()->MoveNodeCancel();  // the wall may have been picked up without being moved
    SetSelectedStatus(nullptr, false);
    m_reselect = selected;
    std::vector<INode*> line = _wallsAlong(selected, 0, WallSize);
    if (const std::vector<INode*> other = _wallsAlong(selected, WallSize, 0); other.size() > line.size()) line = other;

    const int area = selected->cellLayer;
    const std::vector<engine::Ptr<INode>> keep(line.begin(), line.end());
    std::vector<int> looks;  // a wall that leaves the map changes its neighbours'
    for (const INode* wall : line) looks.push_back(wall->statusId);
    for (INode* wall : line) {
        Building* building = buildingOf(wall);
        RemoveDefenseInfo(wall, building);
        GetMap()->RemoveNode(wall);
        wall->SetData(building);
        wall->setVisible(true);
    }
    for (size_t i = 0; i < line.size(); ++i) line[i]->Play(looks[i]);
    m_walls = m_walls.take(new WallNode(GetMap()->GetAreaInfo(area), line, selected));
    GetMap()->AddNodeToCell(area, m_walls->cellX, m_walls->cellY, m_walls, nullptr);
    GetMap()->MoveNodeBegin(m_walls);
    SetSelectedStatus(m_walls, true);
    OnSelectAllWallEnd();
    m_moveValid = true;
}

void SelfScene::OnSelectAllWallEnd() { m_owner->PickUpGameObject(buildingOf(m_walls->GetWallList()[0]), true); }

std::vector<Building*> SelfScene::GetWallArray() const {
    std::vector<Building*> buildings;
    if (m_walls)
        for (INode* wall : m_walls->GetWallList()) buildings.push_back(buildingOf(wall));
    return buildings;
}

bool SelfScene::_isInLine(const INode* wall) const { return m_walls && wall && wall->getParent() == m_walls; }

void SelfScene::LetGoOfLine(Building* wall) {
    if (_isInLine(_nodeOf(wall))) GetMap()->MoveNodeCancel();
}

bool SelfScene::RotateSelected() {
    if (!m_walls || m_selected != m_walls) return false;
    _settleSelected();
    m_walls->Rotate();
    m_moveValid = GetMap()->ResetMoveNode();
    return m_moveValid;
}

// Sends the moves in an order in which no wall comes to a cell that another wall still holds.
void SelfScene::_sendWallMoves() {
    std::vector<INode*> left(m_walls->GetWallList().begin(), m_walls->GetWallList().end());
    const auto stays = [](INode* wall) {
        return wall->cellX == buildingOf(wall)->x && wall->cellY == buildingOf(wall)->y;
    };
    std::erase_if(left, stays);
    for (bool moved = true; moved && !left.empty();) {
        moved = false;
        for (size_t i = 0; i < left.size();) {
            INode* wall = left[i];
            const bool isHeld = std::ranges::any_of(left, [&](INode* other) {
                return other != wall && buildingOf(other)->x == wall->cellX && buildingOf(other)->y == wall->cellY;
            });
            if (isHeld) {
                ++i;
                continue;
            }
            m_owner->MoveEndGameObject(buildingOf(wall), u16(wall->cellX), u16(wall->cellY));
            left.erase(left.begin() + i);
            moved = true;
        }
    }
    // Walls that have only changed places among themselves, as in a line that was turned round, keep their old places.
    for (INode* wall : left) {
        wall->cellX = buildingOf(wall)->x;
        wall->cellY = buildingOf(wall)->y;
    }
}

// Puts the walls back onto the map, one by one.
void SelfScene::_endGroupMove(bool moved) {
    const engine::Ptr<WallNode> group = m_walls;
    if (!m_moveValid) group->Revert();
    group->ResetWallPostion();
    m_wallEndPending = true;
    GetMap()->MoveNodeEnd(false);
    m_wallEndPending = false;
    SetSelectedStatus(nullptr, false);
    _sendWallMoves();

    GetMap()->RemoveNode(group);
    m_walls = nullptr;
    for (INode* wall : group->GetWallList()) {
        wall->removeFromParent();
        wall->setScale(NodeScale::base);
        Building* building = buildingOf(wall);
        if (!GetMap()->AddNodeToCell(0, wall->cellX, wall->cellY, wall, building)) continue;
        AddDefenseInfo(wall, building);
    }
    ShowDefenseView(2, true);
    INode* again = m_reselect;
    m_reselect = {};
    if (moved && again) MapTouched(again->cellLayer, 0, 0, again);
}
