/*
 * Turns a picture towards a point, fires there and looks around at random while idle. MoveTo
 * starts a turn, and PlayEndCallback decides what follows it: a shot, or a rest after an idle
 * look. update counts down shots and rests only, and m_doing tells which step is under way.
 */
#include "map/RevolveNode.h"

#include <numbers>

#include "map/ActionManager.h"
#include "map/EffectTool.h"

using Kq_SAME_NAME::ActionManager;

void RevolveNode::onEnter() {
    ActionNode::onEnter();
    scheduleUpdate();
}

int RevolveNode::_frameTowards(float x, float y) const {
    constexpr float Pi = std::numbers::pi_v<float>;
    float angle = std::atan2(std::trunc(y - getPositionY()), std::trunc(x - getPositionX()));
    if (angle < 0) angle += 2 * Pi;
    // Rounds the angle to the nearest frame. With a ring of 16, frame 0 faces down, 4 left, 8 up
    // and 12 right. Angles just below a full turn give -4, which the next line brings back to 12.
    const int frame = m_ring - m_ring / 4 - (int(angle / (Pi / m_ring)) + 1) / 2;
    return (frame + m_ring) % m_ring;
}

float RevolveNode::MoveTo(float, float x, float y) {
    NodeStatus* status = nodeInfo ? nodeInfo->status(0) : nullptr;
    if (!status || status->frameCount < 2) return 0;
    if (!playState) {
        playState = std::make_unique<FramePlayState>();
        playState->frame = u8(status->begFrameIndex);
    }
    m_ring = 2 * status->frameCount - 2;
    if (m_doing == Doing_Firing) _grow(1);
    m_doing = Doing_Turning;
    statusId = 0;

    FramePlayState& play = *playState;
    const int goal = _frameTowards(x, y), way = goal - play.frame;
    play.step = way < 0 ? -1 : 1;
    play.framesLeft = std::max(std::abs(way), 1);
    // Takes the shorter way round: with 9 drawn frames the ring has 16, and 12 steps forward
    // become 4 backward.
    if (play.framesLeft >= status->frameCount) {
        play.step = -play.step;
        play.framesLeft = m_ring - play.framesLeft;
    }
    ActionManager* frames = ActionManager::GetInstance();
    play.status = status;
    play.elapsed = 0;
    play.endFrame = u8(goal);
    play.framesToLast = -1;
    play.mirrorCount = m_ring;
    play.frameDelay = frames->GetFrameDelay(status->motion.delay, 0, status->frameCount);
    play.speedSeen = frames->GetSpeedFactor();
    frames->ShowCurFrame(nodeInfo, GetTextureBase(), status, play.frame, m_ring);
    if (status->frameSize) setContentSize(*status->frameSize);
    return 0;
}

void RevolveNode::_grow(float scale) {
    engine::Sprite* picture = GetTextureBase();
    // A negative X scale is a mirrored picture and has to keep its sign.
    picture->setScaleX(picture->getScaleX() < 0 ? -scale : scale);
    picture->setScaleY(scale);
}

void RevolveNode::_rest(float seconds) {
    m_doing = Doing_Nothing;
    m_timer = seconds;
    statusId = -1;
}

// A gun fires once it has turned.
void RevolveNode::PlayEndCallback() {
    if (m_doing == Doing_LookingAround) return _rest(1 + rand() % 5 * RandomSide());
    if (m_doing != Doing_Turning) return;
    // The second half of the ring mirrors the first: frame 12 of 16 is drawn as 4 and fires with
    // status 5, as status 0 holds the turn.
    const int frame = playState->frame, drawn = frame > m_ring / 2 ? m_ring - frame : frame;
    direction = playState->frame;
    const NodeStatus* fired = nodeInfo->status(drawn + 1);
    m_doing = Doing_Firing;
    m_timer = fired ? fired->motion.delay : 0;
    _grow(1.2f);
    statusId = drawn + 1;  // the shot may be shown now
    ActionNode::PlayEndCallback();
}

void RevolveNode::update(float dt) {
    constexpr float RestAfterShot = 5;
    if (m_doing != Doing_Nothing && m_doing != Doing_Firing) return;
    m_timer -= dt;
    if (m_timer > 0) return;
    if (m_doing == Doing_Firing) {
        _grow(1);
        return _rest(RestAfterShot);
    }
    MoveTo(0, rand() * RandomSide(), rand() * RandomSide());
    // MoveTo leaves m_doing alone if it can't turn, so the node stays idle then. Marking the turn
    // as a look keeps it from ending in a shot.
    m_doing = m_doing == Doing_Turning ? Doing_LookingAround : Doing_Nothing;
}
