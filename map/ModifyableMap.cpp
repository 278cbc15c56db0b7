/*
 * Lets the player drag one node at a time, m_node, over the cells of its area. MoveNodeBegin or
 * TestAddNodeToCell chooses the node; then touches run through _beginDrag, _stepTo and SaveMove,
 * and MoveNodeEnd closes the edit. m_start holds the place to go back to, and m_uncommitted tells
 * whether the node has left it without being saved. The owner's event handlers may end the edit or
 * change the node during a call, so m_node is checked again after several of them.
 */
#include "map/ModifyableMap.h"

#include "engine/Director.h"

using engine::Point;

void ModifyableMap::init() {
    NormalMap::init();
    m_base = NodeBase::create();
}

void ModifyableMap::onExit() {
    EndTestAddNode(false);
    NormalMap::onExit();
}

// ---- the edited node

void ModifyableMap::_rememberPlace() {
    m_start = {m_node->cellX, m_node->cellY, m_node->cellKey, m_node->depth, m_node->getPosition()};
}

void ModifyableMap::_goBack() {
    m_node->setPosition(m_start.position);
    m_node->cellX = m_start.cellX;
    m_node->cellY = m_start.cellY;
    // The cell must be set before this call, which works out the base from it. The depth comes
    // after it, so that the remembered value is the one that holds.
    SetNodeBaseInfo(m_node);
    m_node->depth = m_start.depth;
    ReorderNode(m_node, m_node->depth + 100);
}

void ModifyableMap::_setDragging(bool dragging) {
    // The base class hears only of changes, so this may be called repeatedly with the same value.
    if (m_dragging != dragging) SetOffsetStatus(dragging);
    m_dragging = dragging;
}

// The field and the arrows are children of the node, at the top corner of its cells, but keep their own size.
void ModifyableMap::_attachBase() {
    _detachBase();
    const NodeInfo& info = *m_node->GetNodeInfo();
    const AreaInfo& area = GetAreaInfo(m_area);
    const float size = 1 / m_node->getScale();
    // Positions inside the node are scaled with it, so they are divided by its scale. With scale
    // 0.5 and offsetX 10 the corner lies at -20 in the node, which shows as -10 on the map.
    const Point corner = Point(-info.offsetX, area.cellHeight * info.road - info.offsetY) * size;
    const auto attach = [&](engine::Node* part) {
        part->setScale(size);
        part->setPosition(corner);
        m_node->CustomAddNode(part, -1, -1);
    };
    m_base->SetBaseInfo(area, info.outerWidth, info.outerHeight, true);
    attach(m_base);
    // Arrows need cells to surround and a grid whose half cells are at least one unit in size.
    if (!info.outerWidth || !info.outerHeight || area.cellWidth < 2 || area.cellHeight < 2) return;
    m_arrows =
        MoveArrowTip::GetMoveArrowTip(info.outerWidth, info.outerHeight, area.halfCellWidth(), area.halfCellHeight());
    attach(m_arrows);
}

void ModifyableMap::_detachBase() {
    m_base->removeFromParent();
    if (m_arrows) m_arrows->removeFromParent();
    m_arrows = nullptr;
}

void ModifyableMap::MoveNodeBegin(INode* node) {
    // Choosing the same node again must not overwrite m_start. A node without a catalogue entry is
    // refused because the rest of the edit reads its NodeInfo unchecked.
    if (node == m_node || !node->GetNodeInfo()) return;
    m_node = node;
    m_area = node->cellLayer;
    m_legal = true;
    m_uncommitted = false;
    _attachBase();
    m_base->setVisible(false);
    _rememberPlace();
}

bool ModifyableMap::ResetMoveNode() {
    if (!m_node) return true;
    // Brings base, depth and field in line with the node's present cell and position before the
    // check. A place that fails it counts as unsaved, so MoveNodeCancel will revert it.
    SetNodeBaseInfo(m_node);
    m_node->depth = depthAt(m_node->getPositionX(), m_node->getPositionY());
    _attachBase();
    const AreaInfo& area = GetAreaInfo(m_area);
    m_legal = CheckNodeBase(m_node, area.cellsX, area.cellsY);
    m_base->SetBaseEnable(m_legal);
    m_base->setVisible(true);
    m_uncommitted = !m_legal;
    return m_legal;
}

void ModifyableMap::_endEditing() {
    // m_uncommitted and m_testAdd are left as they are; the callers clear them where needed.
    m_moved = false;
    m_legal = true;
    _setDragging(false);
    _detachBase();
    m_node = nullptr;
}

void ModifyableMap::MoveNodeEnd(bool revert) {
    if (!m_node) return;
    // Going back comes first, so that AddNodeBase occupies the old place and not the rejected one.
    // The handler gets a pointer to revert, but changing it has no effect on the node any more.
    if (revert) _goBack();
    m_base->setVisible(false);
    AddNodeBase(m_node);
    if (events.moveNodeEnd) events.moveNodeEnd(m_node, true, &revert);
    // The handler may have ended the edit itself, for example by removing the node.
    if (m_node) _endEditing();
}

bool ModifyableMap::MoveNodeCancel() {
    // A tested node leaves the map here, which clears m_node, so the MoveNodeEnd below does
    // nothing for it.
    EndTestAddNode(false);
    const bool wasUnsaved = m_uncommitted;
    MoveNodeEnd(m_uncommitted);
    m_uncommitted = false;
    return !wasUnsaved;
}

// ---- dragging

static Point evened(Point cell) {
    // Drops an odd cell to the even one nearer to zero: 7 gives 6, 4 stays 4, and -3 gives -2.
    const auto even = [](float v) { return v - static_cast<float>(static_cast<int>(v) % 2); };
    return {even(cell.x), even(cell.y)};
}

// True if a touch on the map is meant for the edited node, even when another node stands inside its cells.
bool ModifyableMap::_takes(Point point, Point& cell) {
    const MapCell at = GetCellPosition(point.x, point.y);
    // The cell is handed back even when the touch isn't taken.
    cell = at.cell;
    if (at.area != m_area) return false;
    if (NodeTouched(m_node, point) || GetNodeByCell(at.area, cell.x, cell.y) == m_node) return true;
    const NodeInfo& info = *m_node->GetNodeInfo();
    return cell.x >= m_node->baseX && cell.x <= m_node->baseX + info.outerWidth && cell.y >= m_node->baseY &&
           cell.y <= m_node->baseY + info.outerHeight;
}

void ModifyableMap::_beginDrag(Point cell) {
    // The owner is told when an existing node is picked up from a saved place. Picking up a tested
    // node, or one still waiting at an unsaved place, tells nothing.
    if (!m_testAdd && !m_uncommitted && events.moveNodeBegin) events.moveNodeBegin(m_node);
    if (!m_node) return;  // the owner ended the edit
    _setDragging(true);
    // Over several drags without a save, m_start keeps the last saved place, and a revert goes
    // back there.
    if (!m_uncommitted) _rememberPlace();
    // The node gives up its own base while it is dragged; otherwise CheckNodeBase would find the
    // node in its own way.
    RemoveNodeBase(m_node);
    m_base->setVisible(true);
    m_grabbedCell = evened(cell);
    // The finger's distance from the first cell of the base is kept, so the node doesn't jump
    // under the finger.
    m_grabOffset = m_grabbedCell - Point(m_node->baseX, m_node->baseY);
    if (!m_testAdd) m_uncommitted = true;
}

bool ModifyableMap::onTouchBegan(engine::Touch* touch) {
    if (!isVisibleInTree()) return false;
    m_tapping.insert(touch);
    if (m_scrollView->TouchedCount() > 1) return true;  // it may be going to pinch
    const Point point = ScenePointToMapPoint(touch->location);
    Point cell;
    if (m_dragging) {
        // True for a second finger; otherwise the first finger was lifted unnoticed.
        if (m_scrollView->TouchedCount()) EndTouch();
        _setDragging(false);
    } else if (m_node && _takes(point, cell)) {
        _beginDrag(cell);
    }
    if (events.touchDown) events.touchDown(point.x, point.y);
    return true;
}

// Moves the node so that the first cell of its base is even.
void ModifyableMap::CorrectPostion() {
    const int columns = GetAreaInfo(m_area).cellsX;
    if (m_node->baseX % 2) {
        // Steps towards zero: a base at 5 goes to 4, one at -1 to 0. Cell, key and depth must
        // shift along with the base; one cell in x changes the key by 1, one in y by a whole row
        // of columns.
        const int by = m_node->baseX < 1 ? 1 : -1;
        m_node->baseX += by;
        m_node->cellX += by;
        m_node->cellKey += by;
        m_node->depth += by;
    }
    if (m_node->baseY % 2) {
        const int by = m_node->baseY < 1 ? 1 : -1;
        m_node->baseY += by;
        m_node->cellY += by;
        m_node->cellKey += by * columns;
        m_node->depth -= by * m_width;
    }
}

// A node without a base lies flat on the ground: its depth counts from the middle of its cells.
int ModifyableMap::_zOf(const INode* node, bool legal) {
    // A node that may not stand here is drawn at the upper depth, so that others don't hide it.
    if (!legal) return m_upperDepth;
    const NodeInfo& info = *node->GetNodeInfo();
    // With outerWidth 4 and cellHeight 20 this adds 40 times m_width, as if the node stood 40
    // lower on the map.
    const int flat = info.baseWidth ? 0 : info.outerWidth / 2 * GetAreaInfo(node->cellLayer).cellHeight * m_width;
    return node->depth + flat + 100;
}

void ModifyableMap::_stepTo(Point cell) {
    // The shift is measured between cells, not between finger positions, so the node moves in
    // whole steps of the grid.
    const Point by = GetMapPositionByCell(m_area, cell.x, cell.y, false) -
                     GetMapPositionByCell(m_area, m_grabbedCell.x, m_grabbedCell.y, false);
    m_grabbedCell = cell;
    m_node->setPosition(m_node->getPosition() + by);
    if (m_additional) m_additional->setOffset(by);
    const NodeInfo& info = *m_node->GetNodeInfo();
    // With a base at 10 and the finger on cell 12 the offset is 2. When the finger reaches cell 14
    // the base goes to 12, and with road2 = 1 cellX becomes 13.
    m_node->cellX = static_cast<int>(cell.x - m_grabOffset.x) + info.road2;
    m_node->cellY = static_cast<int>(cell.y - m_grabOffset.y) + info.road;
    SetNodeBaseInfo(m_node);
    CorrectPostion();
    // Depth grows by 1 to the right and by m_width for each unit downwards: a shift of (20, -10)
    // with m_width 1000 adds 10020.
    m_node->depth = static_cast<int>(m_node->depth + (by.x - by.y * m_width));
    m_moved = true;

    const AreaInfo& area = GetAreaInfo(m_area);
    m_legal = CheckNodeBase(m_node, area.cellsX, area.cellsY);
    m_base->SetBaseEnable(m_legal);
    ReorderNode(m_node, _zOf(m_node, m_legal));
    const auto& tell = m_testAdd ? events.testAddNode : events.nodeMoving;
    if (tell) tell(m_node, m_legal);
}

void ModifyableMap::onTouchMoved(engine::Touch* touch) {
    _noticePinch();
    const Point point = ScenePointToMapPoint(touch->location);
    if (events.editTouchMove) events.editTouchMove(point.x, point.y);
    if (!m_dragging || !m_node) return;
    const MapCell at = GetCellPosition(point.x, point.y);
    const Point cell = evened(at.cell);
    // Nothing happens until the finger reaches another even cell, and a finger over a different
    // area leaves the node where it is.
    if (at.area == m_area && !(cell == m_grabbedCell)) _stepTo(cell);
}

// ---- dropping

// True if the node stays at its new place.
bool ModifyableMap::SaveMove() {
    // The handler may change the answer through the pointer, but an accepted place that isn't
    // legal is still not saved.
    bool accepted = m_legal;
    _setDragging(false);
    if (!std::exchange(m_moved, false)) return false;
    if (events.moveNodeEnd) events.moveNodeEnd(m_node, false, &accepted);
    if (!accepted || !m_legal || !m_node) return false;
    // The old entry is found by its remembered key, since the node already carries the cell of its
    // new place. If the new cell can't be taken, the node is entered at the old one again.
    RemoveNodeCell(m_node, m_area, m_start.cellKey);
    if (!_addToCell(m_area, m_node->cellX, m_node->cellY, m_node, false)) {
        _addToCell(m_area, m_start.cellX, m_start.cellY, m_node, false);
        return false;
    }
    ReorderNode(m_node, m_node->depth + 100);
    // A tested node that registers becomes an ordinary one with its first saved move.
    m_testAdd = m_testAdd && !m_testRegisters;
    return true;
}

void ModifyableMap::onTouchEnded(engine::Touch* touch) {
    // Such a test isn't saved by a drop: the owner is told the result and ends it later with
    // EndTestAddNode.
    if (m_testAdd && !m_testRegisters) {
        if (!m_dragging) return;
        if (m_legal) {
            m_base->setVisible(false);
            AddNodeBase(m_node);
        }
        _setDragging(false);
        if (events.testAddNode) events.testAddNode(m_node, m_legal);
        return;
    }
    if (events.editTouchUp) events.editTouchUp(touch->location.x, touch->location.y);
    // A plain tap closes the edit, sending an unsaved node back, and is then passed on as a tap.
    if (!_isDrag(touch) && !(m_dragging && m_moved) && !m_testAdd) {
        MoveNodeEnd(m_uncommitted);
        m_uncommitted = false;
        return _tellTap(touch->location);
    }
    if (!m_dragging) {
        // Scrolling leaves the edit open. A tap that didn't pick up the tested node ends the test
        // and leaves the node where it stands.
        if (!m_testAdd || _isDrag(touch)) return;
        MoveNodeEnd(false);
        m_testAdd = false;
        return;
    }
    const INode* dropped = m_node;
    const bool saved = SaveMove();
    if (m_node != dropped || !m_node) return;  // the owner edits another node now
    // A refused drop keeps the edit open with its field visible, until the next drag or the end of
    // the edit.
    m_uncommitted = !saved;
    if (!saved) return;
    m_base->setVisible(false);
    AddNodeBase(m_node);
}

// The system has taken the finger away. What it dragged waits for the next one.
void ModifyableMap::onTouchCancelled(engine::Touch*) {
    _setDragging(false);
    if (events.editTouchCancelled) events.editTouchCancelled();
}

// ---- new nodes

void ModifyableMap::_lookFromAbove(int area, int x, int y) {
    const Point at = GetMapPositionByCell(area, x, y, true);
    CameraMoveTo(at.x, at.y, 0);
}

// Makes the distance from road to cell even: cell 8 with road 1 becomes 7. Cell 0 steps up
// instead, as -1 would lie outside the grid.
static int evenedStart(int cell, int road) { return (cell - road) % 2 > 0 ? (cell == 0 ? 1 : cell - 1) : cell; }

bool ModifyableMap::TestAddNodeToCell(int area, int x, int y, INode* node, NodeData* data, bool registers) {
    if (!node->GetNodeInfo()) return false;
    const NodeInfo& info = *node->GetNodeInfo();
    // The node may be the very one that the ended test below takes off the map, so it is held
    // until the return.
    const engine::Ptr<INode> keep = node;
    node->SetData(data);
    if (m_testAdd || !m_node)
        EndTestAddNode(false);
    else
        MoveNodeEnd(m_uncommitted);
    m_testRegisters = registers;

    if (x == -1) {
        const engine::Size window = engine::Director::instance()->getWinSize();
        const Point middle = ScenePointToMapPoint({window.width / 2, window.height / 2});
        const MapCell at = GetCellPosition(middle.x, middle.y);
        const engine::Size cells = GetMapCellSize(area);
        // If the middle of the screen lies on no area, the middle of the requested area is used
        // and the camera goes there.
        x = static_cast<int>(at.area < 0 ? cells.width / 2 : at.cell.x);
        y = static_cast<int>(at.area < 0 ? cells.height / 2 : at.cell.y);
        if (at.area >= 0)
            area = at.area;
        else
            _lookFromAbove(area, x, y);
    }
    x = evenedStart(x, info.road2);
    y = evenedStart(y, info.road);

    // Walls are placed in rows: the next piece goes where the caller says.
    static constexpr int InRows[] = {13, 14, 20, 230};
    const bool isNext =
        info.nodeId == m_lastTestNodeId && std::count(std::begin(InRows), std::end(InRows), info.nodeId);
    if (!isNext) {
        node->cellLayer = area;
        node->cellX = x;
        node->cellY = y;
        SetNodeBaseInfo(node);
        const AreaInfo& grid = GetAreaInfo(area);
        // The requested cell is kept if its base is free, and also if the search finds no other,
        // which a negative x tells.
        const Point found = CheckNodeBase(node, grid.cellsX, grid.cellsY) ? Point(x, y) : GetNodeBaseCellXY(node, x, y);
        if (!(found == Point(x, y)) && found.x >= 0) {
            x = static_cast<int>(found.x);
            y = static_cast<int>(found.y);
            _lookFromAbove(area, x, y);
        }
    }
    m_lastTestNodeId = info.nodeId;

    const bool hasRoom = _addToCell(area, x, y, node, !registers);
    m_nodes->addChild(node, _zOf(node, hasRoom), -1);
    MoveNodeBegin(node);
    // MoveNodeBegin has just set m_legal to true, so the real result must be stored after it.
    m_legal = hasRoom;
    m_base->SetBaseEnable(hasRoom);
    if (!hasRoom) m_base->setVisible(true);
    // A node that registers and has room is an ordinary edited node from the start; in all other
    // cases the test stays open.
    m_testAdd = !(hasRoom && registers);
    return hasRoom;
}

engine::Ptr<INode> ModifyableMap::EndTestAddNode(bool keep) {
    if (!std::exchange(m_testAdd, false) || !m_node) return nullptr;
    // Holds the node, because _endEditing clears m_node and removeChild may drop the map's
    // reference.
    const engine::Ptr<INode> node = m_node;
    _endEditing();
    SetAdditionalBase(nullptr, nullptr);
    RemoveNodeBase(node);
    m_nodes->removeChild(node);
    // The node is entered anew as a regular one. If that fails it stays off the map, yet it is
    // still returned.
    if (keep && AddNodeToCell(node->cellLayer, node->cellX, node->cellY, node, node->GetData())) node->Play(0);
    return node;
}

void ModifyableMap::SetAdditionalBase(INode* node, AdditionalBase* base) {
    if (m_additional) m_additional->removeFromParent();
    m_additional = base;
    if (!base || !node->GetNodeInfo()) return;
    // With baseWidth 4 and a half cell height of 10, the extra field lies 40 below the cell's
    // position.
    const float down = node->GetNodeInfo()->baseWidth * GetAreaInfo(node->cellLayer).halfCellHeight();
    base->setPosition(GetMapPositionByCell(node->cellLayer, node->cellX, node->cellY, false) - Point(0, down));
    m_ground->addChild(base);
}

// ---- functions that work differently while a node is edited

bool ModifyableMap::RemoveNode(INode* node) {
    if (node && node == m_node) {
        // A tested node has no saved place to return to, so it isn't reverted before its removal.
        MoveNodeEnd(m_uncommitted && !m_testAdd);
        m_testAdd = false;
    }
    return NormalMap::RemoveNode(node);
}

void ModifyableMap::ClearNode(bool cleanup) {
    // The edit is dropped without telling the owner or occupying a base, as the nodes are about to
    // be cleared.
    if (m_node) _endEditing();
    m_testAdd = m_uncommitted = false;
    SetAdditionalBase(nullptr, nullptr);
    NormalMap::ClearNode(cleanup);
}

// Walking nodes still go to the place where the edited node stood.
Point ModifyableMap::GetRandomCellByNode(INode* node) {
    const Point cell = NormalMap::GetRandomCellByNode(node);
    if (node != m_node || (!m_dragging && m_legal)) return cell;
    // Moves the result by the way the node has been dragged: started at 10, now at 14, a random
    // cell 15 becomes 11.
    return cell + Point(m_start.cellX - node->cellX, m_start.cellY - node->cellY);
}
