/*
 * Moves roles and other nodes over the current map, turns them and chooses their pictures, at a
 * game speed that all moves share. A node is registered first, so that the end of one move calls
 * OnRoleMoveEnd, which starts toward the next waiting point or lets the node stand. The picture of
 * a role is its action plus a facing, worked out from the direction of the move. Each frame,
 * OnSchedule advances the action lists before blows, bars and buffs; ClearActionList drops what a
 * battle left behind.
 */
#include "Classes/Logic/scene/ActionPlayer.h"

#include <numbers>

#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/BattleUnit.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "map/ActionManager.h"
#include "map/EffectPlayer2.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_ProgressEx.h"

using engine::Point;

static constexpr int RoleType = 3, MovableType = 21;
static constexpr float JumpHeight = 50;

static bool isRole(const INode* node) { return node->GetNodeInfo() && node->GetNodeInfo()->type == RoleType; }
static bool isJumping(const INode* node) { return node->moveState && node->moveState->jumpHeight > 0; }
static NormalMap* currentMap() { return SceneManager::GetInstance()->GetCurMap(); }

ActionPlayer* ActionPlayer::GetInstance() {
    static auto* player = new ActionPlayer;
    return player;
}

// The first GetInstance call registers the handler, so results of action lists reach
// ShowActinResult only from then on. The instance is never deleted, which keeps the registered
// pointer valid.
ActionPlayer::ActionPlayer() {
    ActionListController::GetInstance()->SetPlayEndEvent({this, &ActionPlayer::ShowActinResult});
}

// Defined here because the header only declares BattleUnit, and the unique_ptrs in m_units need
// the complete type to delete it.
ActionPlayer::~ActionPlayer() = default;

void ActionPlayer::OnSchedule(float dt) {
    ActionListController::GetInstance()->OnFrame(dt);
    _strikeWhatIsDue();
    for (const auto& [node, unit] : m_units) {
        if (!unit->hp || unit->hp->hideTimer <= 0) continue;
        // Clamping to 0 makes the test below hold in exactly one frame; after that the loop skips
        // the unit until its timer is set again.
        unit->hp->hideTimer = std::max(unit->hp->hideTimer - dt, 0.f);
        if (unit->hp->hideTimer == 0 && unit->hp->hpBar) unit->hp->hpBar->setVisible(false);
    }
    _updateBuffers(dt);
}

// ---- speed

void ActionPlayer::_scaleSpeed(INode* node) {
    if (!node->moveState || !node->IsMoving()) return;
    // Velocities already contain the earlier factor, so only the ratio is applied: from 2 to 4
    // they double.
    const float ratio = float(m_speedUp) / m_lastSpeed;
    node->moveState->velocityX *= ratio;
    node->moveState->velocityY *= ratio;
}

// A factor of 0 is a pause. It leaves m_lastSpeed and the velocities alone, so 2, 0, 4 scales by 4
// / 2 on resuming, without a division by 0. m_lastSpeed may change only after the nodes were
// scaled, because _scaleSpeed reads it.
void ActionPlayer::SetSpeedUp(int factor) {
    if (factor == m_speedUp) return;
    m_speedUp = factor;
    Kq_SAME_NAME::ActionManager::GetInstance()->SetSpeedFactor(factor ? 1.f / factor : 0);
    ActionListController::GetInstance()->SetSpeed(factor);
    EffectPlayer2::GetInstance()->SetSpeed(factor);
    if (!factor) return;
    if (currentMap()) currentMap()->ForeachNode({this, &ActionPlayer::_scaleSpeed});
    m_lastSpeed = factor;
}

// ---- pictures and directions of roles

int ActionPlayer::GetDir(float x0, float y0, float x1, float y1) {
    constexpr float Pi = std::numbers::pi_v<float>;
    float angle = std::atan2(y1 - y0, x1 - x0);
    if (angle < 0) angle += 2 * Pi;
    // Rounds to the nearest of eight directions, counted from +x toward +y. A target straight at
    // +y gives 4 eighths of Pi, sector 2 and direction 4; -x gives 2, -y gives 0. Sectors 0 and 8
    // both mean +x and give 6.
    const int sector = (static_cast<int>(angle / (Pi / 8)) + 1) / 2;
    return sector > 6 ? 14 - sector : 6 - sector;
}

// Mirrors the role for the directions without pictures of their own.
static int faceStatus(INode* node, int action, int direction) {
    const bool isMirrored = direction >= Dir_UpRight && direction <= Dir_DownRight;
    node->setScaleX(isMirrored ? -1 : 1);
    // Direction 6 shows the picture of direction 2, mirrored: a walking role gets status 22.
    return action + (isMirrored ? 8 - direction : direction % 10);
}

void ActionPlayer::PlayAction(INode* node, int action, int direction, int delayMs, bool loop) {
    // A hop isn't interrupted: the role keeps its picture and its direction until it ends.
    if (!node || isJumping(node)) return;
    node->direction = u8(direction);
    if (isRole(node)) {
        const float speedUp = action == Action_Attack && node->playState ? node->playState->attackSpeed : 0;
        node->Play(faceStatus(node, action, direction), 0, loop, speedUp);
    } else {
        node->Play(action, 0, loop);
    }
    // A delay of 0 doesn't cancel one that is already set.
    if (delayMs > 0 && node->moveState) node->moveState->delay = delayMs / 1000.f;
}

void ActionPlayer::_stand(INode* node, int delayMs) { PlayAction(node, Action_Stand, node->direction, delayMs, true); }

int ActionPlayer::GetActionType(const INode* node) const {
    constexpr int LastFrameReached = -2;
    if (node->statusId == LastFrameReached) return 0;
    // Strips the facing from a status: 23 becomes 20. Values below 10 carry no facing and are
    // returned as they are.
    return node->statusId < 10 ? node->statusId : node->statusId / 10 * 10;
}

// ---- paths

void ActionPlayer::RegisterRole(INode* node) {
    const NodeInfo* info = node ? node->GetNodeInfo() : nullptr;
    if (!info || (info->type != RoleType && info->type != MovableType)) return;
    node->SetMoveEndEvent({this, &ActionPlayer::OnRoleMoveEnd});
    node->path.clear();
}

void ActionPlayer::Enter(NormalMap* map, INode* node, NodeData* data, Point at, int direction, int layer, float speed) {
    if (!map || !node) return;
    RegisterRole(node);
    PlayAction(node, Action_Stand, direction, 0, true);
    node->setPosition(at);
    map->AddNode(node, data, layer, speed, 0);
}

bool ActionPlayer::OnRoleMoveEnd(INode* node) {
    if (node->path.empty()) {
        _stand(node);
        return true;
    }
    const Point next = node->path.front();
    // The point leaves the path before the move starts, since MoveTo may call MoveEndCallback
    // before it returns and the same point must not be taken twice.
    node->path.erase(node->path.begin());
    MoveTo(node, next.x, next.y, false);
    return true;
}

void ActionPlayer::AddMovePoint(INode* node, int x, int y, float speedLevel) {
    constexpr size_t MostPoints = 120;
    if (!node || !node->moveState) return;
    if (speedLevel != 0) node->moveState->speedLevel = speedLevel;
    if (!node->IsMoving() && node->moveState->delay <= 0) return MoveTo(node, x, y, false);
    // A full path loses its oldest waiting point, so the newest destination is kept.
    if (node->path.size() >= MostPoints) node->path.erase(node->path.begin());
    node->path.push_back(Point(x, y));
}

void ActionPlayer::ClearPath(INode* node) {
    if (node) node->path.clear();
}

void ActionPlayer::ResumeMove(INode* node) {
    const MoveState* move = node->moveState.get();
    if (move && !node->IsMoving() && move->targetX != MoveState::NoTarget)
        MoveTo(node, move->targetX, move->targetY, false);
}

void ActionPlayer::MoveTo(INode* node, int x, int y, bool keepSign) {
    constexpr float FastestLevel = 4;
    if (!node) return;
    if (!isRole(node)) {
        node->MoveTo(m_speedUp, x, y);
        return;
    }
    // The sign is read before it is removed: (-120, 80) is a hop to (120, 80). Points in the path
    // keep their sign for this reason.
    const bool jumps = x < 1;
    if (!keepSign) {
        x = std::abs(x);
        y = std::abs(y);
    }
    const Point from = node->getPosition();
    if (from == Point(x, y)) return;
    const int direction = GetDir(from.x, from.y, x, y);
    node->direction = u8(direction);
    const float level = node->moveState ? std::min(node->moveState->speedLevel, FastestLevel) : 0;
    if (jumps) return JumpTo(node, x, y, direction, level + 1);
    // Faster levels also speed up the picture: level 1 gives 0.5, level 3 gives 0.75, and the cap
    // of 4 gives 0.8. The game speed enters only the move itself.
    node->Play(faceStatus(node, Action_Move, direction), 0, true, 1 - 1 / (level + 1));
    // A move that takes no time is ended by hand, or the rest of the path would never start.
    if (node->MoveTo((level + 1) * m_speedUp, x, y) <= 0) node->MoveEndCallback();
}

Point ActionPlayer::GetMoveTargetCellId(INode* node) {
    constexpr Point Nowhere(-42, -42);
    const bool isMoving = node && node->IsMoving() && node->moveState;
    if (!node || !currentMap() || (node->path.empty() && !isMoving)) return Nowhere;
    // The last waiting point counts before the target of the present move, so a node that stands
    // but has a path still has a destination.
    const Point to = node->path.empty() ? Point(node->moveState->targetX, node->moveState->targetY) : node->path.back();
    return currentMap()->GetCellPosition(to.x, to.y).cell;
}

void ActionPlayer::JumpTo(INode* node, int x, int y, int direction, float speed) {
    const int status = faceStatus(node, Action_Move, direction);
    const float seconds = node->JumpTo(speed * m_speedUp * 3, x, y, JumpHeight, status);
    if (seconds <= 0 && !node->IsMoving()) node->MoveEndCallback();
}

void ActionPlayer::SetDelay(INode* node, int ms) {
    if (!node || !isRole(node) || isJumping(node)) return;
    if (node->direction > 9) node->direction = Dir_Down;
    _stand(node, ms);
}

// ---- places

void ActionPlayer::Stop(INode* node, int x, int y) {
    if (!node) return;
    if (isJumping(node)) {
        const bool isInTheAir = node->moveState->lift > 0;
        // A coordinate of -1 means that no place is given, so a role in the air finishes its hop.
        if (isInTheAir && (x == -1 || y == -1)) return;
        // Cleared before the node is placed, because SetNodePosiont and PlayAction both leave the
        // picture alone while jumpHeight is above 0.
        node->moveState->clear();
        if (isInTheAir) SetNodePosiont(node, x, y, node->direction);
    }
    if (node->statusId != -1) _stand(node);
}

void ActionPlayer::SetNodePosiont(INode* node, int x, int y, int direction) {
    // When AddDelaySetPosition returns true, the node is neither stopped nor moved here.
    if (!node || AddDelaySetPosition(node, x, y)) return;
    node->stop();
    NormalMap* map = currentMap();
    if (!map) return;
    if (!isJumping(node)) PlayAction(node, Action_Stand, direction, 0, true);
    map->PlaceNode(node, Point(x, y));
}

void ActionPlayer::SetNodeVisible(INode* node, bool visible) {
    // mapFrozen is the opposite of visible, so different values mean that the node is already as
    // wanted, and its shadow isn't added or removed twice.
    if (!node || node->mapFrozen != visible) return;
    node->mapFrozen = !visible;
    node->setVisible(visible);
    if (NormalMap* map = currentMap()) visible ? map->ShowNodeShadow(node) : map->RemoveNodeShadow(node);
}

Point ActionPlayer::GetNodeCenteerPosition(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    NormalMap* map = currentMap();
    if (isRole(node) || !info || !map) return node->getPosition();
    return map->GetMapPositionByCell(0, node->cellX + info->baseWidth / 2, node->cellY + info->baseHeight / 2, true);
}

// ---- lists

void ActionPlayer::PlayCollectAction(INode* node, int value) {
    ActionListController::GetInstance()->PlayCollectAction(node, value);
}

void ActionPlayer::TargetTo(INode* node) {
    auto* scene = dynamic_cast<BaseScene*>(SceneManager::GetInstance()->GetCurScene());
    if (node && scene) scene->TargetTo(node);
}

void ActionPlayer::RemoveNode(INode* node) {
    NormalMap* map = currentMap();
    if (node && map) map->RemoveNode(node);
}

void ActionPlayer::ClearActionList(bool) {
    ActionListController::GetInstance()->Clear();
    // The panels go while m_units still owns their HpData.
    for (const auto& [node, unit] : m_units)
        if (unit->hp) DestoryProgress(*unit->hp);
    m_lastAttack.reset();
    m_areaAttacker = m_lastLauncher = nullptr;
    // Play ids start again from 0, so the maps keyed by them must be emptied too, or a new skill
    // could meet an old entry. Game speed and waiting entrances are kept.
    m_lastPlayId = 0;
    m_sequence.clear();
    m_pendingSkills.clear();
    m_skillHurts.clear();
    m_absorbs.clear();
    m_massDestructions.clear();
    m_timeSkills.clear();
    m_turning.clear();
    m_buffers.clear();
    m_struck.clear();
    m_units.clear();
}
