/*
 * Shows the nodes of a map in a scroll view, and moves, sorts and hides them every frame. Nodes
 * that need updates are children of m_nodes, those of Layer_Below usually of m_ground, which the
 * frame walk leaves alone. repositionSprite drives everything: while it walks, m_updating is set,
 * and nodes that callbacks add or remove wait in m_added and m_removed until the walk is over.
 * Drawing order follows a node's depth, which mostly comes from its position and is usually raised
 * by 100 to give its z.
 */
#include "map/NormalMap.h"

#include "Classes/Stage.h"
#include "engine/Director.h"
#include "map/ActionManager.h"
#include "map/EffectPlayer2.h"
#include "map/GroundTiles.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"

using engine::Node;
using engine::Point;
using engine::Rect;

void NormalMap::init() {
    m_scrollView = IScrollView::create(engine::Director::instance()->getWinSize());
    m_scrollView->setBounceable(false);
    m_scrollView->setClipping(false);
    m_scrollView->setDelegate(this);
    addChild(m_scrollView);
    m_content = m_scrollView->getContainer();

    m_ground = Node::create();
    m_content->addChild(m_ground);
    m_nodes = Node::create();
    m_content->addChild(m_nodes);
    m_groundShadows = ShadowBase::create();
    m_ground->addChild(m_groundShadows, 0);
    // These shadows share a parent with the nodes, so every loop that casts the children of
    // m_nodes to INode has to leave them out.
    m_upperShadows = ShadowBase::create();
    m_nodes->addChild(m_upperShadows);
    setTouchEnabled(true);
}

NormalMap::~NormalMap() {
    // Without a scroll view init hasn't run, and the layers that ClearNode uses don't exist.
    if (!m_scrollView) return;
    NormalMap::ClearNode(true);
    m_scrollView->setDelegate(nullptr);
}

void NormalMap::onEnter() {
    Layer::onEnter();
    schedule({this, &NormalMap::repositionSprite});
    EffectPlayer2::GetInstance()->PauseAll();
    EffectPlayer2::GetInstance()->ResumeAll();
    if (events.enter) events.enter(this);
    m_touchEndLock = false;
}

void NormalMap::onExit() {
    if (events.exit) events.exit(this);
    Layer::onExit();
    unschedule({this, &NormalMap::repositionSprite});
}

// ---- adding nodes

void NormalMap::_applyAllNodeScale(INode* node) {
    // A factor of 0 means that none is set. The factor is multiplied into the present scale, so
    // this may run just once per adding: 1.5 with a factor of 0.5 becomes 0.75, and a second call
    // would make it 0.375.
    if (m_allNodeScale == 0 || node->getScale() == 0) return;
    node->setChangeScale(m_allNodeScale);
    node->setScale(node->getScale() * m_allNodeScale);
}

void NormalMap::_join(INode* node, int z) {
    // Stored at once because a node that waits in m_added is later added with this z.
    node->setZ(z);
    if (m_updating)
        m_added.push_back(node);
    else if (node->layerKind == Layer_Below)
        m_ground->addChild(node, Layer_Below);
    else
        m_nodes->addChild(node, z);
}

void NormalMap::AddNode(INode* node, NodeData* data, int layerKind, float speed, int depth) {
    // Without an explicit depth, Layer_Ground takes it from the position, so the node has to be
    // placed before this call.
    if (depth != 0)
        node->depth = depth;
    else if (layerKind == Layer_Ground)
        node->depth = depthAt(node->getPositionX(), node->getPositionY());
    else if (layerKind == Layer_Upper)
        node->depth = m_upperDepth;
    else if (layerKind == Layer_Top)
        node->depth = 2 * m_upperDepth;
    else if (layerKind != Keep)
        node->depth = node->layerKind - 100;
    node->layerKind = layerKind;
    node->SetData(data);
    if (speed > 0) {
        if (!node->moveState) node->moveState = std::make_unique<MoveState>();
        node->moveState->speed = speed;
    }
    // An explicit depth is used as the z itself, while a computed one is raised by 100: 40 becomes
    // z 40 in the first case and 140 in the second. _join reads layerKind, so that has to be set
    // by now.
    _join(node, depth != 0 ? depth : node->depth + 100);
    ShowNodeShadow(node);
    _applyAllNodeScale(node);
}

bool NormalMap::AddNodeToCell(int area, int x, int y, INode* node, NodeData* data) {
    // If the cells refuse the node, it isn't added and keeps its data.
    if (!_addToCell(area, x, y, node, false)) return false;
    node->SetData(data);
    _join(node, node->depth + 100);
    _applyAllNodeScale(node);
    return true;
}

// ---- removing nodes

bool NormalMap::RemoveNode(INode* node) {
    if (!node) return false;
    // Leaving its parent may drop the last hold on the node, which is still needed until this
    // method ends.
    const engine::Ptr<INode> keep = node;
    node->StopFlashing();
    node->stop();
    RemoveNodeBase(node);
    node->SetData(nullptr);
    // All cells are searched, since a line of walls may have been moved or turned after it took its cells.
    if (node->cellLayer >= 0) std::erase_if(m_cells, [node](const auto& cell) { return cell.second == node; });
    if (node->getParent() == m_ground) {  // updates don't walk through these nodes
        m_ground->removeChild(node);
        return true;
    }
    // A node without m_nodes as its parent may still be waiting in m_added, if it was added and
    // removed within one walk. The result tells whether it was found there.
    if (node->getParent() != m_nodes) return std::erase(m_added, node) > 0;
    if (!m_updating) {
        m_nodes->removeChild(node);
        return true;
    }
    // A second removal during the same walk mustn't queue the node twice. The frozen flag alone
    // isn't taken as proof, so the list is searched as well.
    if (node->mapFrozen && std::find(m_removed.begin(), m_removed.end(), node) != m_removed.end()) return true;
    node->setVisible(false);
    // The walk skips frozen nodes, so this one gets no further update before it is taken out.
    node->mapFrozen = true;
    m_removed.push_back(node);
    return true;
}

void NormalMap::ClearNode(bool cleanup) {
    const int shadowsZ = m_upperShadows->getZ();
    const engine::Ptr<ShadowBase> shadows = m_upperShadows;
    // Emptying m_walk also ends a walk that is under way: its loop compares the index with the
    // size on every step, so a callback may clear the map.
    m_walk.clear();
    m_added.clear();
    m_removed.clear();
    const auto letGo = [this](INode* node) {
        RemoveNodeBase(node);
        node->SetData(nullptr);
    };
    // The loop runs over a copy, so that changes to the children can't disturb it.
    for (Node* child : std::vector(m_nodes->getChildren()))
        if (child != m_upperShadows) letGo(static_cast<INode*>(child));
    m_nodes->removeAllChildren(cleanup);
    for (Node* child : std::vector(m_ground->getChildren())) {
        auto* node = dynamic_cast<INode*>(child);
        // The shadows, the ruins and the decoration are on the ground as well, but aren't INodes;
        // the shadows stay, and the other two are removed below.
        if (!node) continue;
        letGo(node);
        m_ground->removeChild(node, cleanup);
    }
    // Removing all children took the shadows out too. The pointer held above kept them alive, and
    // they return with their former z.
    m_nodes->addChild(m_upperShadows, shadowsZ);
    m_cells.clear();
    m_mapNodes.clear();
    RemoveAreaBase();
    if (m_ruins) m_ground->removeChild(std::exchange(m_ruins, nullptr));
}

// ---- shadows and tiles under a node

void NormalMap::RemoveNodeShadow(INode* node) {
    // The shadow may be in either layer, so both are asked.
    m_groundShadows->RemoveShadow(node);
    m_upperShadows->RemoveShadow(node);
}

void NormalMap::AddNodeBase(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    const auto area = m_record.areas.find(node->cellLayer);
    const bool hasGround = area != m_record.areas.end() && area->second.base;
    // Only nodes with a road entry in their description get tiles, and only in areas that have a
    // base.
    if (hasGround && info && (info->road || info->road2)) area->second.base->AddBase(node);
    ShowNodeShadow(node);
}

void NormalMap::RemoveNodeBase(INode* node) {
    RemoveNodeShadow(node);
    const auto area = m_record.areas.find(node->cellLayer);
    if (area != m_record.areas.end() && area->second.base) area->second.base->RemoveBase(node);
}

void NormalMap::AddAreaBase(Node* decoration) {
    // There is one decoration at a time, and showing the same one again changes nothing. To take
    // it away, call RemoveAreaBase rather than passing null.
    if (decoration == m_decoration) return;
    RemoveAreaBase();
    m_decoration = decoration;
    const AreaInfo& area = GetAreaInfo(0);
    decoration->setPosition(area.positionX, area.positionY);
    // Order -1 puts it below the ground shadows, which have 0.
    m_ground->addChild(decoration, -1, -1);
}

void NormalMap::RemoveAreaBase() {
    if (m_decoration) m_ground->removeChild(m_decoration);
    m_decoration = nullptr;
}

void NormalMap::AddBuildingsRemainder(engine::Sprite* ruin) {
    // The batch is made for the first ruin and shared by later ones until ClearNode drops it. If
    // its picture can't be loaded, the ruin isn't shown and the next call tries again.
    if (!m_ruins) {
        m_ruins = engine::SpriteBatch::create("animation/remainder/remainder.pvr.ccz");
        if (!m_ruins) return;
        m_ground->addChild(m_ruins, 0);
    }
    ruin->setScaleX(ruin->getScaleX() * NodeScale::base);
    ruin->setScaleY(ruin->getScaleY() * NodeScale::base);
    m_ruins->addChild(ruin);
}

// ---- order of drawing

void NormalMap::ResetNodeLayer(INode* node, int layerKind) {
    if (layerKind == Layer_Ground) node->depth = depthAt(node->getPositionX(), node->getPositionY());
    if (layerKind == Layer_Upper) node->depth = m_upperDepth;
    ReorderNode(node, node->depth);
}

void NormalMap::PlaceNode(INode* node, Point at) {
    node->setPosition(at);
    node->depth = depthAt(at.x, at.y) + (node->layerKind == Layer_Upper ? m_upperDepth : 0);
    // Nodes on the ground or still waiting to be added aren't reordered.
    if (node->getParent() == m_nodes) ReorderNode(node, node->depth + 100);
    if (node->shadow) node->shadow->setPosition(at);
}

// Visits the children of m_nodes only; nodes on the ground and those waiting in m_added are left
// out.
void NormalMap::ForeachNode(engine::Handler<void(INode*)> visit) {
    for (Node* child : std::vector(m_nodes->getChildren()))
        if (child != m_upperShadows) visit(static_cast<INode*>(child));
}

// ---- every frame

bool NormalMap::IsInScene(const INode* node) const {
    const engine::Size size = node->getContentSize();
    // Without a known width there is nothing to test, so the node counts as seen.
    if (size.width == 0) return true;
    const float width = std::trunc(size.width * NodeScale::base), height = std::trunc(size.height * NodeScale::base);
    // The test area reaches one full size to each side of the position. A node of 100 by 60 at
    // (200, 100) with a base scale of 0.5 becomes 50 by 30 and is tested as 100 by 60 from (150,
    // 70).
    return Rect(node->getPositionX() - width, node->getPositionY() - height, 2 * width, 2 * height).intersects(m_view);
}

// Takes one step off the distance that is left and returns how far to go. The last step is cut to
// the rest and leaves exactly 0, which _moveNode tests for: 10 in steps of 4 gives 4, 4 and 2. The
// step needs the sign of the distance, or the distance would grow.
static float advance(double& left, float step) {
    if (std::abs(left) <= std::abs(step)) return static_cast<float>(std::exchange(left, 0));
    left -= step;
    return step;
}

void NormalMap::_moveNode(INode* node, float dt) {
    MoveState& move = *node->moveState;
    const float x = node->getPositionX() + advance(move.leftX, move.velocityX * dt);
    // The position still contains the lift of the last frame; taking it off gives the point on the
    // ground.
    const float y = node->getPositionY() - move.lift + advance(move.leftY, move.velocityY * dt);
    const bool hasArrived = move.leftX == 0 && move.leftY == 0;
    if (move.jumpHeight <= 0 || hasArrived) {
        move.lift = 0;
        node->setPosition(x, y);
        node->depth = depthAt(x, y);
    } else {
        move.jumpTime += dt;
        const float part = std::min(1.f, move.jumpTime / move.jumpDuration), height = move.jumpHeight;
        // A parabola over the jump time, with its top halfway. For a height of 100, a quarter of
        // the time gives 4 * 100 * 0.25 * 0.75 = 75, which is above the limit of 60 and counts as
        // high.
        move.lift = std::min(height, 4 * height * part * (1 - part));
        // A node high in the air is drawn over nodes just in front of it.
        const bool isHigh = move.lift > 0.6f * height;
        node->depth = depthAt(x, isHigh ? y - height - 10 : y);
        node->setPosition(x, y + move.lift);
    }
    if (node->layerKind == Layer_Upper) node->depth += m_upperDepth;
    ShadowBase* shadows = _shadowsOf(node);
    // A node that changed its layer needs a shadow in the other one; otherwise the present shadow
    // just follows.
    if (node->shadow && node->shadow->getParent() != shadows)
        ShowNodeShadow(node);
    else
        shadows->ReplaceShadow(node);
    ReorderNode(node, node->depth + 100);
    // Comes last, since the callback may start a new move or remove the node.
    if (hasArrived) node->MoveEndCallback();
}

void NormalMap::_updateNode(INode* node, float dt) {
    const engine::Busy keep(node);
    node->setVisible(IsInScene(node));
    Kq_SAME_NAME::ActionManager::GetInstance()->UpdateNodeFrame(node, dt, true);
    if (!node->moveState) return;
    // A move with a delay waits first: no distance is covered while it runs, and its end is
    // reported through the same callback as an arrival.
    if (node->moveState->delay > 0) {
        node->moveState->delay -= dt;
        if (node->moveState->delay <= 0) node->MoveEndCallback();
    } else if (node->IsMoving()) {
        _moveNode(node, dt);
    }
}

void NormalMap::repositionSprite(float dt) {
    // At speed 0 the whole map stands still, including touches and the frame listener.
    if (Stage::m_pThis->GetSpeedUp(false) == 0) return;
    const engine::Busy keep(this);
    CheckContinueTouch(dt);
    if (m_decoration) m_decoration->update(dt);
    if (events.enterFrame) events.enterFrame(dt);

    // Nodes that callbacks add or remove wait until the walk is over.
    m_updating = true;
    m_walk.clear();
    for (Node* child : m_nodes->getChildren())
        if (child != m_upperShadows) m_walk.push_back(static_cast<INode*>(child));
    for (size_t i = 0; i < m_walk.size(); ++i)
        if (!m_walk[i]->mapFrozen) _updateNode(m_walk[i], dt);
    // From here on, additions and removals take effect at once. Removals are carried out before
    // additions, so that a node that was removed and added again in one walk ends up on the map.
    m_updating = false;
    for (INode* node : m_removed) {
        node->mapFrozen = false;
        m_nodes->removeChild(node);
    }
    m_removed.clear();
    while (!m_added.empty()) {  // a returning node may arrive here, and its listener may remove others
        const engine::Ptr<INode> node = m_added.front();
        m_added.erase(m_added.begin());
        m_nodes->addChild(node, node->getZ());  // whatever its layer: on the ground it would stand still
    }
}

// ---- nodes of the map file

void NormalMap::ShowMapNode() {
    const XmlRow nodes = MapManager::GetInstance()->GetMapXml(m_record.id).child("Nodes");
    // Does nothing while map nodes are present; call RemoveMapNode first to build them anew.
    if (!m_mapNodes.empty() || !nodes) return;
    if (!isRunning()) EffectPlayer2::GetInstance()->PauseAll();
    int number = 0;
    for (XmlRow row : nodes) {
        INode* node = NodeManager::GetInstance()->GetNode(row("NodeId"), row("LevelId"));
        if (!node) continue;
        // Set before AddNode, which may work out the depth from the position.
        node->setPosition(i32(row("x")), i32(row("y")));
        node->Play(i32(row("Status")));
        node->tag0 = row("TipsX");
        node->tag1 = row("TipsY");
        // Scales are whole factors on top of the node's own scale, so -1 mirrors it.
        if (row.has("ScaleX")) node->setScaleX(node->getScaleX() * i32(row("ScaleX")));
        if (row.has("ScaleY")) node->setScaleY(node->getScaleY() * i32(row("ScaleY")));
        if (row.has("Rotation")) node->setRotation(i32(row("Rotation")));
        node->entranceX = row("EntranceX");
        node->entranceY = row("EntranceY");
        const bool hasDepth = row.has("NewLayerId");
        // NewLayerId is passed as an explicit depth and then replaces the LayerId.
        AddNode(node, nullptr, hasDepth ? 0 : i32(row("LayerId")), 0, hasDepth ? i32(row("NewLayerId")) : 0);
        // Rows without an Id count on from the row before: Id 5 followed by two rows without one
        // gives 5, 6 and 7.
        if (row.has("Id")) number = row("Id");
        m_mapNodes[number++] = node;
    }
    EffectPlayer2::GetInstance()->ResumeAll();
}

void NormalMap::RemoveMapNode() {
    // The list is emptied before the first removal, so GetMapNode no longer finds nodes that are
    // on their way out.
    for (const auto& [number, node] : std::exchange(m_mapNodes, {})) RemoveNode(node);
}

INode* NormalMap::GetMapNode(int number) const {
    const auto found = m_mapNodes.find(number);
    return found == m_mapNodes.end() ? nullptr : found->second;
}
