/*
 * Turns one entry of an effect's list into work on a node. StartEffectStep looks up the entry's
 * kind in Kinds and calls its function, which reads the parameters and either changes the node at
 * once and returns an empty step, or returns a closure that gets the frame time until it answers
 * true. Closures copy the values they need, because they must be trivially copyable and fit into
 * RunningStep. Some add differences to the node's present value and so combine with other steps;
 * others write start plus part and override what else has changed that value.
 */
#include "map/EffectStep.h"

#include "Classes/Logic/Tools/ColorUtils.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "map/EffectPlayer2.h"
#include "map/EffectTool.h"
#include "map/INode.h"

using engine::Node;
using engine::Point;
using Step = const EP_Settings&;

Point EP_Settings::length(size_t i) const { return Point((*this)(i), (*this)(i + 1)) * EffectScale::base; }

// ---- parts that several steps share

// A change at a steady rate. Other steps may change the same value at the same time.
struct Change {
    // `left` is what is still to be given out, with its sign. Without a duration the rate is a
    // million times the total, so a frame of ordinary length gives out everything at once.
    float left, rate;
    Change(float total, float seconds) : left(total), rate(seconds > 0 ? total / seconds : total * 1e6f) {}
    // The last step returns just the rest, so the steps add up to the total whatever the frame
    // times are: 10 in 1 second with frames of 0.4 gives 4, 4 and 2. `left` is then exactly 0,
    // which the callers test for.
    float step(float dt) {
        const float step = rate * dt;
        if (std::abs(left) <= std::abs(step)) return std::exchange(left, 0);
        left -= step;
        return step;
    }
};

// Runs each axis on its own, so a total of 0 on one axis doesn't end the other early.
struct Change2 {
    Change x, y;
    Change2(Point total, float seconds) : x(total.x, seconds), y(total.y, seconds) {}
    Point step(float dt) { return {x.step(dt), y.step(dt)}; }
    bool isDone() const { return x.left == 0 && y.left == 0; }
};

// Rounds of moving and resting.
struct Rounds {
    // Resting is reported for one frame only, when a pause begins; StillResting for the frames
    // after it.
    enum Moment { Moving, Resting, StillResting, Over };
    float duration, pause;
    int repeats;  // 0: endless
    float time = 0, part = 0;
    bool rests = false;

    // With a duration of 1, a pause of 0.5 and 2 repeats, time 1.2 gives part 1 and Resting, 1.4
    // StillResting, 1.6 Moving with part 0.1, and 3.0 Over. A pause after the last round is waited
    // for as well.
    Moment step(float dt) {
        time += dt;
        const int round = static_cast<int>(time / (duration + pause));
        const float phase = time - round * (duration + pause);
        part = std::min(phase / duration, 1.f);
        // By now `part` belongs to the round that would come next, so it is near 0 and must not be
        // used for Over; inRounds passes 1 instead.
        if (repeats > 0 && round >= repeats) return Over;
        const bool rested = std::exchange(rests, phase > duration);
        return !rests ? Moving : rested ? StillResting : Resting;
    }
};

// `set` gets the part of the round that has passed: 1 at the end, and when a pause begins. During the pause other steps
// may change the value. In the file, the number of rounds follows the pause.
template <class Set>
static RunningStep inRounds(Step p, Set set, size_t pause = 3) {
    // The duration divides in Rounds, so it must stay above 0.
    const float duration = p(0) > 0 ? p(0) : 0.01f;
    return [=, rounds = Rounds{duration, std::max(p(pause), 0.f), static_cast<int>(p(pause + 1))}](float dt,
                                                                                                   Node* node) mutable {
        const Rounds::Moment moment = rounds.step(dt);
        // Leaving out StillResting is what lets other steps keep their changes during a pause.
        if (moment != Rounds::StillResting) set(node, moment == Rounds::Moving ? rounds.part : 1.f, moment);
        return moment == Rounds::Over;
    };
}

// Rises from 0 to 1 in the first half and falls back in the second: 0.25 gives 0.5, 0.5 gives 1,
// 0.75 gives 0.5. Since a part of 1 gives 0, pauses and the end show the starting value.
static float thereAndBack(float part) { return part < 0.5f ? 2 * part : 2 - 2 * part; }

static void setScale(Node* node, Point scale) {
    node->setScaleX(scale.x);
    node->setScaleY(scale.y);
}
static Point scaleOf(const Node* node) { return {node->getScaleX(), node->getScaleY()}; }

// Clamped before the conversion, as a float outside the range of u8 has no defined result there.
static void setOpacity(Node* node, float opacity) { Tool_SetOpacity(node, u8(std::clamp(opacity, 0.f, 255.f))); }

// The animated object is either the node itself or its first child; other children are not looked
// at.
static INode* displayNode(Node* node) {
    if (auto* display = dynamic_cast<INode*>(node)) return display;
    return node->getChildrenCount() ? dynamic_cast<INode*>(node->getChildren()[0]) : nullptr;
}

namespace {

// ---- steps that are done at once

RunningStep IE_SetPositon(Node* node, Step p) {
    const Node* parent = node->getParent();
    // With fewer than three parameters the position is absolute. Otherwise 0 and 1 move the node
    // from where it is, and 2 takes the numbers as parts of the parent's size: with a base of 1,
    // 0.5 is the middle. Other modes, or mode 2 without a parent, leave the node alone.
    const int mode = static_cast<int>(p(2));
    if (p.count() < 3)
        node->setPosition(p.length(0));
    else if (mode == 0 || mode == 1)
        node->setPosition(node->getPosition() + p.length(0));
    else if (mode == 2 && parent)
        node->setPosition(p.length(0).x * parent->getContentSize().width,
                          p.length(0).y * parent->getContentSize().height);
    return nullptr;
}

RunningStep IE_AnchorPoint(Node* node, Step p) {
    node->setAnchor({p(0), p(1)});
    return nullptr;
}

RunningStep IE_SetVisible(Node* node, Step p) {
    const bool visible = p(0) != 0;
    node->setVisible(visible);
    // With a single parameter only the visibility changes, and a running animation is left alone.
    INode* display = p.count() >= 2 ? displayNode(node) : nullptr;
    if (!display) return nullptr;
    display->stop();
    if (!visible) return nullptr;
    // From -0.5 up, the second parameter is the animation to play. Below that, the third and
    // fourth set the end frame and the frame delay of the present play state.
    if (p(1) >= -0.5f) {
        p(2) > 0 ? display->Play(static_cast<int>(p(1)), 0, false) : display->Play(static_cast<int>(p(1)));
    } else if (p.count() >= 3 && display->playState) {
        // A delay this long keeps the same frame on show for hours, which serves as standing
        // still.
        constexpr float Standing = 10000;
        display->playState->endFrame = u8(p(2));
        display->playState->frameDelay = p(3) > 0.001f ? p(3) : Standing;
    }
    return nullptr;
}

RunningStep IE_SetBlend(Node* node, Step p) {
    // The number of parameters decides: three are a colour, two are a blend, and with another
    // number nothing happens.
    if (p.count() == 3) node->setColor({u8(p(0)), u8(p(1)), u8(p(2))});
    if (p.count() != 2) return nullptr;
    const engine::Blend blend = {u32(p(0)), u32(p(1))};
    const auto apply = [&](Node* to) {
        auto* sprite = dynamic_cast<engine::Sprite*>(to);
        if (!sprite) return;
        sprite->setOpacityModifiesColor(true);
        sprite->setBlend(blend);
    };
    apply(node);
    // Also for pieces that are added later.
    if (auto* batch = dynamic_cast<engine::SpriteBatch*>(node)) batch->setBlend(blend);
    for (Node* child : node->getChildren()) apply(child);
    return nullptr;
}

RunningStep IE_SetScale(Node* node, Step p) {
    setScale(node, {p(0), p(1)});
    // With 100 the position is multiplied by the new scale itself, not by its ratio to the old
    // one: scale 2 moves a node from (30, 10) to (60, 20) whatever its scale was.
    if (p(2) == 100) node->setPosition(p(0) * node->getPositionX(), p(1) * node->getPositionY());
    return nullptr;
}

RunningStep IE_SetRotation(Node* node, Step p) {
    node->setRotationX(p(0));
    node->setRotationY(p(1));
    return nullptr;
}

RunningStep IE_SetSize(Node* node, Step p) {
    const engine::Size size = node->getContentSize();
    // Reaches the wanted size through the scale, so the content size stays as it was. A node
    // without a size would divide by 0 and is skipped.
    if (size.width > 0 && size.height > 0) setScale(node, {p.length(0).x / size.width, p.length(0).y / size.height});
    return nullptr;
}

RunningStep IE_Color_Gray(Node* node, Step p) {
    p(0) == 1 ? ColorUtils::AddColorGray(node) : ColorUtils::RemoveColorGray(node);
    return nullptr;
}

// ---- moves

RunningStep jump(Node* node, Point by, float seconds, float height, int jumps) {
    if (height == 0) height = std::abs(node->getPositionY() - by.y);
    // `last` is the position that the previous frame wrote. Comparing it with the present one
    // shows what other steps have added, and `start` takes that over; without this the jump would
    // undo their moves.
    return [=, start = node->getPosition(), last = node->getPosition(), left = seconds](float dt, Node* node) mutable {
        left -= dt;
        start += node->getPosition() - last;  // something else has moved the node, too
        // `f` runs from 0 to 1 within each jump, and 4 * f * (1 - f) is 1 at its middle. With 2
        // jumps of height 30, a part of 0.25 gives f = 0.5 and a lift of 30. At part 1, `f` is 0,
        // so the node lands exactly at start + by.
        const float part = std::min(1.f, (seconds - left) / seconds), f = std::fmod(part * jumps, 1.f);
        last = start + Point(part * by.x, part * by.y + 4 * height * f * (1 - f));
        node->setPosition(last);
        return left <= 0;
    };
}

RunningStep IE_Move(Node* node, Step p) {
    const Point to = p.length(1);
    // With fewer than four parameters the target is absolute and the way to it is fixed here. With
    // four or more the same numbers are a distance, which the modes may scatter.
    Point by = to - node->getPosition();
    const int mode = static_cast<int>(p(3));
    if (p.count() >= 4) {
        const Point shared = EffectPlayer2::GetInstance()->GetRandomXY();
        // Modes 2 and 5 draw new factors for each node; mode 3 uses the player's shared ones, so
        // nodes started between two refreshes go the same way. A negative factor turns the
        // direction round.
        const bool scatters = mode == 2 || mode == 5;
        const Point random = scatters ? Point(RandomSide(), RandomSide()) : mode == 3 ? shared : Point(1, 1);
        by = {to.x * random.x, to.y * random.y};
    }
    const int jumps = static_cast<int>(p(5));
    // A jump divides by its duration, so modes 4 and 5 without a positive one fall back to the
    // straight move, as they do without a number of jumps.
    if ((mode == 4 || mode == 5) && jumps > 0 && p(0) > 0 && p(4) >= 0) return jump(node, by, p(0), p(4), jumps);
    return [change = Change2(by, p(0))](float dt, Node* node) mutable {
        node->setPosition(node->getPosition() + change.step(dt));
        return change.isDone();
    };
}

RunningStep IE_EasingQuart(Node* node, Step p) {
    // Writes start + by * part, so moves by other steps are lost while it runs. `by` is a
    // distance, not a target. Comparing with 1 exactly is right because Elastic returns just that
    // once the time is over.
    return [start = node->getPosition(), by = p.length(1), seconds = p(0), curve = static_cast<int>(p(3)),
            elapsed = 0.f](float dt, Node* node) mutable {
        elapsed += dt;
        const float part = EffectTool::Elastic(curve, seconds, elapsed);
        node->setPosition(start + by * part);
        return part == 1;
    };
}

RunningStep IE_Move_Repeat(Node* node, Step p) {
    // The file counts curves from 1 here, so that 0 or a missing parameter gives -1, a steady
    // move. The pause is at index 4, one later than in the other repeated steps, because the mode
    // is at 3.
    const int mode = static_cast<int>(p(3)), curve = static_cast<int>(p(6)) - 1;
    // Modes 1 and 3 take a distance, the others a target. `start` is fixed now, so each round
    // begins at the same place.
    const Point start = node->getPosition(), by = mode == 1 || mode == 3 ? p.length(1) : p.length(1) - start;
    const bool hides = mode == 3;
    const auto set = [=](Node* node, float part, Rounds::Moment moment) {
        node->setPosition(start + by * (curve >= 0 && part < 1 ? EffectTool::Elastic(curve, 1, part) : part));
        // In mode 3 the node is hidden during pauses and shown while it moves. The end doesn't
        // touch the visibility, so after a final pause the node stays hidden.
        if (hides && moment != Rounds::Over) node->setVisible(moment == Rounds::Moving);
    };
    return inRounds(p, set, 4);
}

RunningStep IE_BezierCurveMove(Node* node, Step p) {
    constexpr float Turn = 6.2831852f;
    // The side is drawn once and also turns the sign of the radius and of the horizontal offset,
    // so the whole path is mirrored.
    const float side = p(5) == 1 && rand() % 2 ? -1.f : 1.f, radius = p(1) * side, ratio = p(2), rate = p(0);
    const Point center = node->getPosition() + Point(p(3) * side, p(4)) * EffectScale::base;
    node->setPosition(center);
    // `rate` is in laps per second. The random phase, from 0 to 0.9, spreads nodes that start
    // together, and makes the first lap shorter, though it counts as a full one.
    return [=, laps = static_cast<int>(p(6)), phase = rand() % 10 / 10.f](float dt, Node* node) mutable {
        if (!node->isVisible()) return true;
        phase += rate * dt;
        // `center` is the edge of the ellipse where a lap begins, not its middle. A radius of 40
        // and a ratio of 0.25 give x from 0 to 80 and y from -20 to 20 around it.
        node->setPosition(center.x + radius - radius * std::cos(Turn * phase),
                          center.y + std::sqrt(radius * radius * ratio) * std::sin(Turn * phase));
        if (phase <= 1) return false;
        phase = 0;
        // A lap count of 0 is endless; then only hiding the node ends the step.
        return laps > 0 && --laps == 0;
    };
}

// A damped swing: to one side and back, to the other side and back; then again, but weaker.
RunningStep IE_Shake(Node* node, Step p) {
    // `left` is the rest of the present leg, `count` the legs done in this round of four. Only an
    // axis whose `swings` flag is set gets new legs.
    struct Swing {
        Point amplitude, speed, left;
        float damping;
        int mode, limit, count = 0;
        bool swingsX, swingsY;

        static float step(float& left, float by) {
            if (std::abs(left) <= std::abs(by)) return std::exchange(left, 0);
            left -= by;
            return by;
        }
        bool next() {  // true once the node is at rest
            ++count;
            if (limit != 0 && count == limit) return true;
            if (std::abs(amplitude.x) < 1 && std::abs(amplitude.y) < 1) return true;
            // The factors after the legs are -1, 1, -1 and the damping. An amplitude of 8 thus
            // gives legs of 8, -8, -8 and 8, which add up to 0, and with a damping of 0.5 the next
            // round starts with 4.
            const float factor = count == 4 ? damping : count % 2 ? -1 : 1;
            // The speed must change along with the amplitude: with opposite signs `left` would
            // grow instead of running out.
            if (swingsX) amplitude.x *= factor, speed.x *= factor;
            if (swingsY) amplitude.y *= factor, speed.y *= factor;
            if (count == 4) {
                count = 0;
                // Mode 0 swings sideways for one round, then up and down for the next. An axis is
                // damped only in its own rounds.
                if (mode == 0) std::swap(swingsX, swingsY);
            }
            left = {swingsX ? amplitude.x : 0, swingsY ? amplitude.y : 0};
            return false;
        }
        bool operator()(float dt, Node* node) {
            const Point by = {step(left.x, speed.x * dt), step(left.y, speed.y * dt)};
            node->setPosition(node->getPosition() + by);
            return left == Point() && next();
        }
    };
    const int mode = static_cast<int>(p(4));
    Point by = p.length(1) - node->getPosition();
    if (mode == 1) by.y = 0;
    if (mode == 2) by.x = 0;
    // Mode 1 swings only sideways, mode 2 only up and down, modes above 2 on both axes together.
    const bool swingsX = mode != 2, swingsY = mode >= 2;
    // The duration is that of one leg, a quarter of a round. Each leg is added to the present
    // position, so the swing combines with other moves.
    return Swing{.amplitude = by,
                 .speed = by / std::max(p(0), 0.001f),
                 .left = {swingsX ? by.x : 0, swingsY ? by.y : 0},
                 .damping = p(3),
                 .mode = mode,
                 .limit = static_cast<int>(p(6, 255)),
                 .swingsX = swingsX,
                 .swingsY = swingsY};
}

// ---- sizes

RunningStep IE_Size(Node* node, Step p) {
    const engine::Size size = node->getContentSize();
    if (size.width <= 0 || size.height <= 0) return nullptr;
    // The growth is turned into scale by the content size and the present scale: 50 more on a
    // content of 100 at scale 0.5 adds 0.25 to the scale.
    const Point by(p.length(1).x / size.width * node->getScaleX(), p.length(1).y / size.height * node->getScaleY());
    return [change = Change2(by, p(0))](float dt, Node* node) mutable {
        setScale(node, scaleOf(node) + change.step(dt));
        return change.isDone();
    };
}

RunningStep IE_Scale(Node*, Step p) {
    // The position follows the ratio of new to old scale, frame by frame, so the node grows about
    // its parent's origin: from scale 1 to 1.5, an x of 40 becomes 60. An old scale of 0 has no
    // ratio, so that frame leaves the position.
    const bool aboutParent = p(3) == 100;
    return [=, change = Change2({p(1), p(2)}, p(0))](float dt, Node* node) mutable {
        const Point old = scaleOf(node), scale = old + change.step(dt);
        if (aboutParent && old.x != 0 && old.y != 0)
            node->setPosition(node->getPositionX() * scale.x / old.x, node->getPositionY() * scale.y / old.y);
        setScale(node, scale);
        return change.isDone();
    };
}

RunningStep IE_Scale_Repeat(Node* node, Step p) {
    return inRounds(p, [base = scaleOf(node), by = Point(p(1), p(2))](Node* node, float part, Rounds::Moment moment) {
        // At the end the scale stays as the last frame left it.
        if (moment != Rounds::Over) setScale(node, base + by * part);
    });
}

RunningStep IE_Scale2_Repeat(Node* node, Step p) {
    return inRounds(p, [base = scaleOf(node), by = Point(p(1), p(2))](Node* node, float part, auto) {
        setScale(node, base + by * thereAndBack(part));
    });
}

RunningStep IE_Scale_Easing(Node* node, Step p) {
    return [base = scaleOf(node), by = Point(p(1), p(2)), seconds = p(0), curve = static_cast<int>(p(3)),
            elapsed = 0.f](float dt, Node* node) mutable {
        elapsed += dt;
        const float part = EffectTool::Elastic(curve, seconds, elapsed);
        setScale(node, base + by * part);
        return part == 1;
    };
}

// ---- turns

RunningStep IE_Rotation(Node*, Step p) {
    // With 2 both axes turn by the same angle, which turns the picture in its plane; otherwise
    // each has its own.
    const bool isPlain = p(1) == 2;
    return [change = Change2({p(2), isPlain ? p(2) : p(3)}, p(0))](float dt, Node* node) mutable {
        const Point by = change.step(dt);
        node->setRotationX(node->getRotationX() + by.x);
        node->setRotationY(node->getRotationY() + by.y);
        return change.isDone();
    };
}

RunningStep IE_Rotation_Repeat(Node*, Step p) {
    return inRounds(p, [axis = static_cast<int>(p(1)), angle = p(2), base = p(5)](Node* node, float part, auto) {
        // The angle is counted from the base in the file, not from the node's present rotation, so
        // each round starts at the same angle.
        const float now = base + angle * part;
        if (axis == 0) node->setRotationY(now);
        if (axis == 1) node->setRotationX(now);
        if (axis == 2) node->setRotation(now);
    });
}

// ---- opacities

RunningStep IE_Fade(Node* node, Step p) {
    setOpacity(node, p(1));
    // The sum is kept as a float, since the node holds whole numbers: a fade by 10 in a second
    // changes about 0.17 per frame, which would be lost in rounding.
    return [opacity = p(1), change = Change(p(2) - p(1), p(0))](float dt, Node* node) mutable {
        setOpacity(node, opacity += change.step(dt));
        return change.left == 0;
    };
}

RunningStep IE_Fade_Repeat(Node*, Step p) {
    return inRounds(
        p, [from = p(1), by = p(2) - p(1)](Node* node, float part, auto) { setOpacity(node, from + by * part); });
}

RunningStep IE_Fade2_Repeat(Node* node, Step p) {
    // Set at once, so the node doesn't show its old opacity until the first frame.
    setOpacity(node, p(1));
    return inRounds(p, [from = p(1), by = p(2) - p(1)](Node* node, float part, auto) {
        setOpacity(node, from + by * thereAndBack(part));
    });
}

// ---- repeated animations

RunningStep IE_PlayInterval(Node* node, Step p) {
    // Plays the animation at once and again after each interval. With 2 plays it is shown at the
    // start and after one interval; the call after the next interval finds 0, hides the object and
    // ends the step.
    struct Replay {
        int status, plays;  // -1: endless
        float interval, jitter, hideAfter;
        bool loops, resetsOpacity;
        float time = 0, extra = 0;

        bool play(Node* node) {  // true after the last time
            INode* display = displayNode(node);
            if (!display || interval < 0 || status < 0 || plays < -1) return true;
            display->setVisible(true);
            display->Play(status, 0, loops);
            if (engine::Sprite* picture = resetsOpacity ? display->GetTextureBase() : nullptr) picture->setOpacity(255);
            if (plays == 0) {
                display->setVisible(false);
                return true;
            }
            if (plays > 0) --plays;
            return false;
        }
        bool operator()(float dt, Node* node) {
            // Looked up each frame rather than kept, as the child may have been removed since.
            INode* display = displayNode(node);
            if (!display) return true;
            time += dt;
            if (hideAfter > 0 && time >= hideAfter && display->isVisible()) {
                display->stop();
                display->setVisible(false);
            }
            if (time < interval + extra) return false;
            time = 0;
            const int range = static_cast<int>(jitter * 100);
            // Drawn anew after each interval, in hundredths of a second: a jitter of 0.5 gives
            // -0.5 to 0.49. The first interval has no extra.
            extra = range > 0 ? (rand() % (2 * range) - range) / 100.f : 0;
            return play(node);
        }
    };
    // Values that are too small or above 333 count as 0, which switches the jitter or the hiding
    // off.
    const auto within = [](float value, float least) { return value > least && value <= 333 ? value : 0; };
    Replay replay{.status = static_cast<int>(p(0)),
                  .plays = static_cast<int>(p(2)),
                  .interval = p(1),
                  .jitter = within(p(3), 0.001f),
                  .hideAfter = within(p(4), 0.01f),
                  .loops = p(5) > 0,
                  .resetsOpacity = p(6) > 0.5f};
    // The first play happens here, before the copy into the step, so the copy already has one play
    // less.
    if (p.count() < 2 || !displayNode(node) || replay.play(node)) return nullptr;
    return replay;
}

// Effect files refer to these numbers, so an existing one must keep its function. A new kind needs
// a function and a line here.
constexpr struct {
    int kind;
    RunningStep (*start)(Node*, Step);
} Kinds[] = {
    {1, IE_Move},
    {2, IE_Size},
    {3, IE_SetPositon},
    {4, IE_AnchorPoint},
    {5, IE_Rotation},
    {6, IE_EasingQuart},
    {7, IE_SetVisible},
    {8, IE_Fade},
    {9, IE_SetBlend},
    {10, IE_SetScale},
    {11, IE_Scale},
    {12, IE_SetRotation},
    {13, IE_Scale_Repeat},
    {14, IE_Fade_Repeat},
    {15, IE_Fade2_Repeat},
    {16, IE_Scale2_Repeat},
    {17, IE_Rotation_Repeat},
    {18, IE_Shake},
    {19, IE_SetSize},
    {20, IE_Move_Repeat},
    {21, IE_Scale_Easing},
    {22, IE_Color_Gray},
    {23, IE_PlayInterval},
    {24, IE_BezierCurveMove},
};

}  // namespace

RunningStep StartEffectStep(Node* node, const EP_Settings& step) {
    for (const auto& [kind, start] : Kinds)
        if (kind == step.kind) return start(node, step);
    // An unknown kind counts as done at once, so the rest of the effect goes on.
    return nullptr;
}
