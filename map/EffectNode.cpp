/*
 * Shows one picture or frame animation in a sprite and drives it by the script of its status. A
 * play leads to CreateAction, which resets scale, position and picture and then runs the steps in
 * file order through ScriptStep. A step sets a value at once, starts an action or starts the fade.
 * The update method serves first the start delay and, once that is over, the fade. Actions that
 * hold up the end of the play are counted in m_pendingStops, and the listener is told when the
 * count runs out.
 */
#include "map/EffectNode.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "map/ActionManager.h"
#include "map/DirectionNode.h"
#include "map/NodeActions.h"

namespace act = engine::act;
using engine::IntervalAction;
using engine::Point;
using Kq_SAME_NAME::ActionManager;

static constexpr int FramedEffect = 19;  // the node type whose frames stand in a second file

EffectNode::EffectNode() : m_sprite(engine::Sprite::create()) { addChild(m_sprite); }

void EffectNode::_Play(int status, float, bool, float) {
    StopFlashing();
    // While the start delay counts, update will start the script itself, so a play in between must
    // not start it.
    if (m_startDelay <= 0) CreateAction(status);
}

void EffectNode::stop() {
    stopAllActions();
    m_sprite->stopAllActions();
    m_sprite->setVisible(false);
    m_startDelay = std::min(m_startDelay, 0.f);  // the next play has its delay again
    unscheduleUpdate();
}

void EffectNode::ResumeActions() {
    stopAllActions();
    m_sprite->stopAllActions();
    // A delay that still counts goes on from where it was. Otherwise the whole script starts anew.
    if (m_startDelay > 0) return scheduleUpdate();
    Play(statusId);
}

void EffectNode::setVisible(bool visible) {
    if (m_startDelay <= 0) INode::setVisible(visible);
}

float EffectNode::MoveTo(float, float x, float y) {
    if (!nodeInfo) return 0;
    const int facing = i8(direction);
    if (nodeInfo->statuses.size() >= 2) {
        // Directions 5 to 7 have no status of their own and use the mirrored one: 5 becomes 3, 6
        // becomes 2 and 7 becomes 1.
        const bool isMirrored = facing >= 5;
        if (isMirrored) direction = u8(8 - facing);
        Play(direction);
        // Must follow Play, because CreateAction sets the sprite's scale back to 1 when the node
        // has played before.
        m_sprite->setScaleX(isMirrored ? -1 : 1);
        return 0;
    }
    return FaceTowards(this, x, y);
}

// ---- the script

struct ScriptStep {
    EffectNode& node;
    const EffectData& data;
    engine::Sprite* sprite = node.m_sprite;
    const float speed = ActionManager::GetInstance()->GetSpeedFactor();
    const Point offset = Point(node.nodeInfo->offsetX, node.nodeInfo->offsetY);

    float p(int number) const { return data.values[number - 1]; }  // numbered from 1, as in the files
    float seconds(int number) const { return p(number) * speed; }
    // Takes two neighbouring values as x and y: place(2) reads the values 2 and 3.
    Point place(int number) const { return Point(p(number), p(number + 1)) * NodeScale::inverse; }
    // Scales in the script are factors of the scale that the node had at its first play.
    Point ofBase(int number) const { return {node.m_baseScale.x * p(number), node.m_baseScale.y * p(number + 1)}; }
    // The delay is multiplied by the speed factor here, so callers pass the plain value p(n) and
    // not seconds(n).
    IntervalAction* after(float delay, IntervalAction* action) const {
        return delay != 0 ? act::sequence({act::delay(delay * speed), action}) : action;
    }
    void count(IntervalAction* action) const { node._count(action); }
    // Endless actions aren't counted, or the play could not end.
    void forever(IntervalAction* action) const { sprite->runAction(act::forever(action)); }
    IntervalAction* scaleTo(float time, Point to) const { return act::scaleTo(time, to.x, to.y); }

    IntervalAction* turn(float time, Point to) const;  // x and y apart

    void run();
    void pulse();
    void shake();
    void wander();
};

IntervalAction* ScriptStep::turn(float time, Point to) const {
    return act::during(time, [sprite = sprite, to, from = std::optional<Point>()](float progress) mutable {
        // The start is read at the first frame and not when the action is made, since a delay may
        // lie between the two.
        if (!from) from = Point(sprite->getRotationX(), sprite->getRotationY());
        const Point now = *from + (to - *from) * progress;
        sprite->setRotationX(now.x);
        sprite->setRotationY(now.y);
    });
}

void ScriptStep::pulse() {
    IntervalAction *out = scaleTo(seconds(1), ofBase(2)), *back = scaleTo(seconds(4), ofBase(5));
    // With 0 as the seventh value the node itself pulses once. Otherwise the sprite pulses
    // endlessly, fading out as it changes size and becoming opaque again at the start of each
    // round.
    if (p(7) == 0) {
        node.runAction(act::sequence({out, back}));
        return;
    }
    sprite->setOpacityModifiesColor(true);
    forever(act::sequence({act::fadeIn(0), act::together({out, act::fadeOut(p(1))}), back}));
}

void ScriptStep::shake() {
    std::vector<IntervalAction*> moves;
    const float time = seconds(1);
    const float decay = std::min(p(3), 0.99f);  // the shaking must end
    // A strength of 10 with a decay of 0.5 gives rounds of 10, 5, 2.5 and 1.25 and stops at 0.625.
    // The moves of a round add up to zero, so the picture ends where it began.
    for (float a = p(2); a > 1; a *= decay) {
        const std::vector<Point> ways =
            p(5) == 1 ? std::vector<Point>{{0, a}, {0, -a}} : std::vector<Point>{{0, a}, {a, 0}, {0, -a}, {-a, 0}};
        for (Point way : ways) moves.push_back(act::moveBy(time, way));
    }
    if (!moves.empty()) count(after(p(4), act::sequence(moves)));
}

void ScriptStep::wander() {
    std::vector<IntervalAction*> moves;
    // After the count come three values for each point: time, x and y. Eight values hold (8 - 1) /
    // 3 = 2 points, and a larger count in the script is cut to that.
    const int most = static_cast<int>(data.values.size() - 1) / 3;
    for (int i = 0; i < std::min(static_cast<int>(p(1)), most); ++i)
        moves.push_back(act::moveTo(seconds(2 + 3 * i), place(3 + 3 * i)));
    if (!moves.empty()) forever(act::sequence(moves));
}

void ScriptStep::run() {
    const Point home = offset * NodeScale::inverse;
    // A code without a case does nothing here. Code 60 is one of them, as CreateAction handles it
    // before the steps run.
    switch (data.code) {
        case 1:
            return node._startFade(data, p(5) == 1, -1);
        case 2:
        case 3:
        case 4:
            sprite->runAction(ActionManager::GetInstance()->GetForeverEffect(data.code, data.values.data()));
            return;
        case 50:
            return count(scaleTo(seconds(1), ofBase(2)));
        case 51:
            // The picture starts away from its home by the values 2 and 3 and slides back to it.
            sprite->setPosition((offset + Point(p(2), p(3))) * NodeScale::inverse);
            return count(after(p(4), act::moveTo(seconds(1), home)));
        case 52:
            sprite->setScaleX(p(2));
            sprite->setScaleY(p(3));
            return count(act::scaleTo(seconds(1), 1));
        case 53:
            return node._startFade(data, false, static_cast<int>(p(4)));
        case 54:
            return sprite->setPosition((p(3) == 0 ? Point() : sprite->getPosition()) + place(1));
        case 55:
            // The division cancels the scale that the sprite inherits from the node: 20 at a scale
            // of 2 is passed as 10.
            return forever(CircularAction::create(seconds(1), p(2) / node.getScaleX(), p(3), p(4) == 1));
        case 56:
            return sprite->setColor({u8(p(1)), u8(p(2)), u8(p(3))});
        case 57:
            return count(act::moveBy(seconds(1), place(2)));
        case 58: {
            IntervalAction* grow = act::scaleBy(seconds(1), p(2), p(3));
            // Each round undoes its own scaling, and all rounds together count as one action.
            return count(act::repeat(act::sequence({grow, grow->reverse()}), static_cast<int>(p(4))));
        }
        case 59:
            return count(act::rotateBy(p(1), p(2)));
        case 61: {
            IntervalAction* grow = after(p(4), scaleTo(seconds(1), ofBase(2)));
            p(5) == 1 ? sprite->runAction(grow) : node.runAction(grow);
            return;
        }
        case 62:
            // A fade runs in update and not as an action, so _count can't register it. The
            // matching PlayStopCallback comes from _fade.
            ++node.m_pendingStops;
            return node._startFade(data, true, 1);
        case 63:
            return count(after(p(4), act::moveBy(seconds(1), place(2))));
        case 64:
            return count(after(std::max(p(2), 0.f), act::fadeOut(p(1))));
        case 65:
            sprite->setOpacity(0);
            return count(act::fadeIn(p(1)));
        case 66:
            return sprite->setRotation(p(1));
        case 67:
            return pulse();
        case 68:
            return count(after(p(4), turn(seconds(1), {p(2), p(3)})));
        case 69:
            return shake();
        case 70:
            return wander();
        case 71: {
            // The colour is read now, so that a colour set by a later step is tinted back to this
            // one.
            const engine::Color own = sprite->getColor();
            sprite->runAction(after(p(2), act::tintTo(p(1), own)));
            return;
        }
        case 72:
            return sprite->setAnchor({p(1), p(2)});
        case 73:
            AudioManager::m_pThis->PlayEffect(u16(p(1)));
            return;
        case 74:
            return node.setRotationY(p(1));
        case 75:
            return sprite->setOpacity(u8(std::clamp(p(1), 0.f, 255.f)));
        case 100:
            ++node.m_pendingStops;
            return node._startFade(data, false, 1);
        case 101: {
            engine::Node* scaled = p(3) == 0 ? static_cast<engine::Node*>(&node) : sprite;
            scaled->setScaleX(ofBase(1).x);
            scaled->setScaleY(ofBase(1).y);
            return;
        }
    }
}

void EffectNode::_showPicture(int id) {
    ActionManager* frames = ActionManager::GetInstance();
    if (nodeInfo->type != FramedEffect) {
        engine::Texture* picture = frames->GetTexture(nodeInfo->status(id));
        // Without a picture the sprite is hidden, and its old texture and the content size stay as
        // they are.
        m_sprite->setVisible(picture);
        if (!picture) return;
        if (m_sprite->getTexture()) {  // the last script may have faded the picture out
            m_sprite->setOpacity(255);
            m_sprite->setColor(engine::Color());
        }
        m_sprite->setTexture(picture);
        m_sprite->setTextureRect({{}, picture->getContentSize()});
    } else if (NodeStatus* status = nodeInfo->status(0)) {
        // Frames, their number and their delay come from status 0. The chosen status gives only
        // the frame to start with.
        playState = std::make_unique<FramePlayState>();
        playState->status = status;
        playState->frame = u8(nodeInfo->status(id)->begFrameIndex);
        playState->frameDelay = frames->GetFrameDelay(status->motion.delay, 0, status->frameCount);
        playState->speedSeen = frames->GetSpeedFactor();
        m_sprite->setVisible(true);
        frames->ShowCurFrame(nodeInfo, m_sprite, status, playState->frame, 0);
    }
    setContentSize(m_sprite->getContentSize());
}

void EffectNode::CreateAction(int id) {
    // A base scale of 0 marks the first play, which records the node's scale. Later plays restore
    // it, since steps may have changed it, so a scale set from outside after the first play is
    // lost at the next one.
    if (m_baseScale.x == 0) {
        m_baseScale = {getScaleX(), getScaleY()};
    } else {
        setScaleX(m_baseScale.x);
        setScaleY(m_baseScale.y);
        m_sprite->setScale(1);
    }
    statusId = nodeInfo && nodeInfo->status(id) ? id : -1;
    if (statusId == -1) return;
    m_sprite->setPosition(nodeInfo->offsetX * NodeScale::inverse, nodeInfo->offsetY * NodeScale::inverse);
    _showPicture(id);
    // What the last script left running must end before the new steps start their own actions and
    // fade on the same sprite.
    m_sprite->stopAllActions();
    unscheduleUpdate();
    m_fade.runs = false;

    const auto* script = nodeInfo->kind<EffectScript>(id);
    if (!script) return;
    constexpr int DelayedStart = 60;
    // Actions that were cut off no longer report their end, so their count must go, too.
    m_pendingStops = 0;
    for (const EffectData& step : script->steps) {
        // The first run stores the delay, hides the sprite and leaves. When the time is up,
        // m_startDelay is -1, so the second run passes this step and carries out the script to its
        // end. Steps that stand before this one run both times.
        if (step.code == DelayedStart && m_startDelay == 0 && step.values[0] > 0) {
            m_startDelay = step.values[0];
            m_sprite->setVisible(false);
            return scheduleUpdate();
        }
        ScriptStep{*this, step}.run();
    }
    _applyBlend();
}

void EffectNode::_applyBlend() {
    if (nodeInfo->blendSrc < 1) return;
    m_sprite->setOpacityModifiesColor(true);
    m_sprite->setBlend({u32(nodeInfo->blendSrc), u32(nodeInfo->blendDest)});
}

void EffectNode::_count(IntervalAction* action) {
    ++m_pendingStops;
    m_sprite->runAction(act::sequence({action, act::call([this] { PlayStopCallback(); })}));
}

void EffectNode::PlayStopCallback() {
    // With three counted actions the count goes 3, 2, 1, and the third call finds 1 and tells the
    // listener.
    if (m_pendingStops-- <= 1 && m_playStop) m_playStop(this);
}

// ---- delays and fades

static u8 toByte(float opacity) { return u8(std::clamp(opacity, 0.f, 255.f)); }

void EffectNode::_startFade(const EffectData& step, bool reverse, int repeat) {
    const auto [seconds, a, b, c] = std::tuple(step.values[0], step.values[1], step.values[2], step.values[3]);
    // Keeps the divisions below from dividing by zero.
    const float time = seconds > 0 ? seconds : 0.001f;
    if (reverse) {
        const float first = std::trunc(b - a);
        // The way from a to b and on to c must fit into the given time: 2 seconds with a = 0, b =
        // 200 and c = 100 give (100 + 200) / 2 = 150 a second.
        const float speed = (std::abs(c - b) + std::abs(first)) / time;
        m_fade = {.opacity = a, .speed = first < 0 ? -speed : speed, .low = c, .high = b};
    } else {
        // Starts at b and falls to a: from 250 to 50 in 2 seconds is a speed of -100.
        m_fade = {.opacity = b, .speed = -(b - a) / time, .low = a, .high = b};
    }
    m_fade.repeat = repeat;
    m_fade.runs = true;
    _applyBlend();
    m_sprite->setOpacity(toByte(m_fade.opacity));
    scheduleUpdate();
}

void EffectNode::update(float dt) {
    if (m_startDelay <= 0) return _fade(dt);
    m_startDelay -= dt;
    if (m_startDelay > 0) return;
    // It must be -1 and not 0, or CreateAction would start the delay again.
    m_startDelay = -1;
    m_sprite->setVisible(true);
    Play(statusId);
}

void EffectNode::_fade(float dt) {
    if (!m_fade.runs) return;
    const engine::Busy keep(this);
    m_fade.opacity += m_fade.speed * dt;
    // Only reaching the low end uses up a repeat; the high end just turns the fade round. A value
    // that overshoots is set to the limit first.
    if (m_fade.speed < 0 && m_fade.opacity <= m_fade.low) {
        m_fade.opacity = m_fade.low;
        m_fade.speed = -m_fade.speed;
        if (m_fade.repeat > 0 && --m_fade.repeat == 0) {
            m_fade.runs = false;
            unscheduleUpdate();
            m_sprite->setOpacity(toByte(m_fade.opacity));
            // Comes last, because the listener may start another play, whose opacity must not be
            // overwritten here.
            return PlayStopCallback();
        }
    } else if (m_fade.speed > 0 && m_fade.opacity >= m_fade.high) {
        m_fade.opacity = m_fade.high;
        m_fade.speed = -m_fade.speed;
    }
    m_sprite->setOpacity(toByte(m_fade.opacity));
}
