/*
 * Plays a role's statuses and works out its walks and jumps. Orders pass through _Play, which
 * drops repeats, to _start, which fills playState and shows the first frame. MoveTo takes its
 * speed from the status in playState unless moveState has one of its own, so a status has to be
 * started before the way. It moves nothing itself: it leaves the way and the velocity in moveState
 * and returns the seconds needed.
 */
#include "map/RoleNode.h"

#include "map/ActionManager.h"

using Kq_SAME_NAME::ActionManager;

// Statuses from this number on are played two frames at a time.
static constexpr int FirstFastStatus = 59;

static bool isMirrored(int direction) { return direction >= 5 && direction <= 7; }
// Directions 5, 6 and 7 use the data of 3, 2 and 1, mirrored.
static int drawnDirection(int direction) { return isMirrored(direction) ? 8 - direction : direction; }
// A direction from 128 up is negative as i8 and stands as 10; direction 6 gives 12.
static int standing(u8 direction) { return 10 + (i8(direction) < 0 ? 0 : drawnDirection(direction)); }

RoleNode::RoleNode() : m_sprite(engine::Sprite::create()) {
    moveType = 1;
    moveState = std::make_unique<MoveState>();
    addChild(m_sprite);
}

// ---- playing

void RoleNode::_Play(int id, float duration, bool loop, float speedUp) {
    if (statusId == id) return;
    stop();
    _start(id, duration, loop, speedUp);
}

void RoleNode::_start(int id, float duration, bool loop, float speedUp) {
    if (!nodeInfo) return;
    statusId = m_lastPlayed = id;
    NodeStatus* status = nodeInfo->status(id);
    if (!status) {
        // Without this status the role stops and stands. In a loop statusId still keeps the number
        // asked for, so the same order again is dropped.
        _endMove();
        id = standing(direction);
        status = nodeInfo->status(id);
        if (!status) return;
    }

    ActionManager* frames = ActionManager::GetInstance();
    if (!playState) playState = std::make_unique<FramePlayState>();
    FramePlayState& play = *playState;
    play.elapsed = 0;
    play.status = status;
    play.frame = u8(status->begFrameIndex);
    play.step = id < FirstFastStatus ? 1 : 2;
    int count = status->frameCount;
    play.framesLeft = play.framesToLast = -1;
    if (!loop) {
        // Lets _Play accept the same action again while it runs, unless that is status 0.
        statusId = 0;
        // Taken before count changes: of 9 frames, a slow status gets framesToLast 7 and
        // framesLeft 10, a fast one 7 and 5.
        play.framesToLast = count - 2;
        count = id < FirstFastStatus ? count + 1 : static_cast<int>(count * 0.5f + 0.5f);
        play.framesLeft = count;
        play.endFrame = 0;
    }
    play.frameDelay = frames->GetFrameDelay(status->motion.delay, duration, count);
    play.speedSeen = frames->GetSpeedFactor();
    if (speedUp != 0) play.frameDelay *= 1 - speedUp;
    frames->ShowCurFrame(nodeInfo, m_sprite, status, play.frame, 0);
    if (status->frameSize) setContentSize(*status->frameSize);
}

void RoleNode::stop() {
    if (playState) playState->status = nullptr;
    statusId = -1;
    m_moving = false;
}

void RoleNode::PlayEndCallback() {
    const NodeStatus* stands = nodeInfo ? nodeInfo->status(10) : nullptr;
    if (m_lastPlayed < FirstFastStatus && stands && stands->frameCount > 1) Play(standing(direction));
    statusId = -1;  // so that the next order to stand isn't ignored
}

// ---- moving

float RoleNode::MoveTo(float speedFactor, float x, float y) {
    MoveState& move = *moveState;
    if (m_moving && move.targetX == x && move.targetY == y) return 0;
    const double dx = x - getPositionX(), dy = y - getPositionY();
    if (dx == 0 && dy == 0) return 0;
    const NodeStatus* status = playState ? playState->status : nullptr;
    // For dx 30, dy 40 and speed 20 with factor 1.25, the way of 50 takes 2 seconds at a velocity
    // of 15, 20.
    const float speed = (move.speed > 0 ? move.speed : status ? status->motion.speed : 0) * speedFactor;
    if (speed <= 0) return 0;  // such a walk would never end

    const float seconds = static_cast<float>(std::hypot(dx, dy)) / speed;
    move.clear();
    move.targetX = static_cast<int>(x);
    move.targetY = static_cast<int>(y);
    move.leftX = dx;
    move.leftY = dy;
    move.velocityX = static_cast<float>(dx / seconds);
    move.velocityY = static_cast<float>(dy / seconds);
    m_moving = true;
    return seconds;
}

float RoleNode::JumpTo(float speedFactor, float x, float y, float height, int status) {
    _start(status, 0, true, 0);  // first, as who stands has no speed
    const float seconds = MoveTo(speedFactor, x, y);
    if (seconds > 0) {
        // MoveTo clears the state, so the jump is written after it.
        moveState->jumpHeight = height;
        moveState->jumpDuration = seconds;
    }
    return seconds;
}

void RoleNode::_endMove() {
    moveState->clear();
    m_moving = false;
}

void RoleNode::MoveEndCallback() {
    // Cleared first, as the listener may order the next way at once.
    _endMove();
    if (m_moveEnd) m_moveEnd(this);
}

// ---- places of hits and tips

engine::Point RoleNode::GetTipPoint() { return {0, getContentSize().height}; }

// A stored x of 20 gives -20 for direction 2 and 20 for its mirror 6. Without a point, x and y
// stay untouched.
bool RoleNode::GetAttackPoint(int& x, int& y) {
    if (!nodeInfo) return false;
    const auto point = nodeInfo->attackPoints.find(drawnDirection(direction));
    if (point == nodeInfo->attackPoints.end()) return false;
    x = isMirrored(direction) ? point->second.x : -point->second.x;
    y = point->second.y;
    return true;
}
