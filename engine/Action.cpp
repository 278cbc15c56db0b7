/*
 * Runs the changes of nodes over time. ActionManager::step advances the running actions; an
 * IntervalAction turns its elapsed seconds into a progress from 0 to 1 and hands that to update(),
 * which works on m_target. Sequence, Together and Ease don't step their parts: they work out a
 * progress for them and call their update() directly. start() must come before update(), as it
 * sets the target and the starting values. stop() clears the target, and loops over parts check it
 * after an update, since a part can stop the whole.
 */
#include "engine/Action.h"

#include "engine/Sprite.h"

namespace engine {

void IntervalAction::start(Node* target) {
    Action::start(target);
    m_elapsed = 0;
    m_first = true;
}

// The first step adds no time, so a long first frame can't swallow the beginning. The comparison
// also keeps an action of 0 seconds from dividing by zero: it gets 1 at once and is done.
void IntervalAction::step(float dt) {
    if (!m_first) m_elapsed += dt;
    m_first = false;
    update(m_elapsed < m_duration ? m_elapsed / m_duration : 1);
}

void RepeatForever::start(Node* target) {
    Action::start(target);
    m_inner->start(target);
}

void RepeatForever::stop() {
    m_inner->stop();
    Action::stop();
}

void RepeatForever::step(float dt) {
    m_inner->step(dt);
    if (!m_target || !m_inner->isDone()) return;
    const float duration = m_inner->getDuration(), excess = m_inner->getElapsed() - duration;
    m_inner->start(m_target);
    if (duration <= 0) return;
    // The time left over goes into the next round, so that the rhythm doesn't drift: with 0.5
    // seconds and 0.62 elapsed, the new round begins at 0.12. step(0) uses up the free first step,
    // and fmod drops whole rounds after a very long frame.
    m_inner->step(0);
    if (m_target && excess > 0) m_inner->step(std::fmod(excess, duration));
}

Sequence::Sequence(std::vector<Ptr<IntervalAction>> parts) : IntervalAction(0), m_parts(std::move(parts)) {
    for (auto& part : m_parts) m_duration += part->getDuration();
}

void Sequence::start(Node* target) {
    IntervalAction::start(target);
    // No part is started yet. Each starts when its turn comes, so that a moveBy reads the position
    // its predecessor left.
    m_current = -1;
    m_begin = 0;
}

void Sequence::stop() {
    // m_current is cleared before the part stops, so a nested stop() finds nothing to stop again.
    // It equals the number of parts once all are over.
    const int current = std::exchange(m_current, -1);
    if (current >= 0 && current < int(m_parts.size())) m_parts[current]->stop();
    IntervalAction::stop();
}

// A part may stop the sequence while it runs: then the sequence has no target any more.
void Sequence::update(float progress) {
    if (m_parts.empty()) return;
    // Both time and m_begin are seconds since the sequence began. With parts of 0.2 and 0.3
    // seconds, progress 0.5 gives time 0.25: the first part gets 1 and stops, m_begin becomes 0.2,
    // and the second starts and gets 0.05 / 0.3, about 0.17. One long step can thus finish several
    // parts.
    const float time = progress * m_duration;
    if (m_current < 0 && m_target) m_parts[m_current = 0]->start(m_target);
    while (m_target && m_current < int(m_parts.size())) {
        IntervalAction& part = *m_parts[m_current];
        const float elapsed = time - m_begin, duration = part.getDuration();
        // At progress 1 the parts left are finished even if rounding leaves the sum of the
        // durations a little off.
        const bool isOver = progress >= 1 || elapsed >= duration;
        part.setElapsed(isOver ? duration : elapsed);
        part.update(isOver ? 1 : elapsed / duration);
        if (!m_target || !isOver) return;
        part.stop();
        m_begin += duration;
        if (++m_current < int(m_parts.size())) m_parts[m_current]->start(m_target);
    }
}

IntervalAction* Sequence::reverse() const {
    std::vector<IntervalAction*> parts;
    for (auto part = m_parts.rbegin(); part != m_parts.rend(); ++part) {
        // One part without a reverse, such as moveTo, makes the whole sequence irreversible, so
        // callers must expect null.
        parts.push_back((*part)->reverse());
        if (!parts.back()) return nullptr;
    }
    return act::sequence(parts);
}

namespace {

class Delay : public IntervalAction {
  public:
    using IntervalAction::IntervalAction;
    void update(float) override {}
    IntervalAction* reverse() const override { return act::delay(m_duration); }
};

class Instant : public IntervalAction {
  public:
    // With 0 seconds, the first step already gives progress 1 and ends the action, so the function
    // runs once per start.
    explicit Instant(std::function<void(Node*)> function) : IntervalAction(0), m_function(std::move(function)) {}
    void update(float) override { m_function(m_target); }
    IntervalAction* reverse() const override { return act::callWithNode(m_function); }

  private:
    std::function<void(Node*)> m_function;
};

using Values = std::array<float, 3>;

// A property that can change over time: how it is read from a node, and how it is written.
struct Property {
    Values (*get)(const Node*);
    void (*set)(Node*, const Values&);
};

// Clamped before the cast, since converting a float beyond a byte's range is undefined. tintBy can
// go beyond it: 200 + 100 is shown as 255. Fractions are cut off.
u8 toByte(float value) { return static_cast<u8>(std::clamp(value, 0.f, 255.f)); }

constexpr Property Position = {[](const Node* n) {
                                   return Values{n->getPositionX(), n->getPositionY()};
                               },
                               [](Node* n, const Values& v) { n->setPosition(Point(v[0], v[1])); }};
constexpr Property Scale = {[](const Node* n) {
                                return Values{n->getScaleX(), n->getScaleY()};
                            },
                            [](Node* n, const Values& v) {
                                if (v[0] == v[1]) return n->setScale(v[0]);
                                n->setScaleX(v[0]);
                                n->setScaleY(v[1]);
                            }};
constexpr Property Rotation = {[](const Node* n) { return Values{n->getRotation()}; },
                               [](Node* n, const Values& v) { n->setRotation(v[0]); }};
constexpr Property Opacity = {[](const Node* n) { return Values{float(n->getOpacity())}; },
                              [](Node* n, const Values& v) { n->setOpacity(toByte(v[0])); }};
constexpr Property Tint = {
    [](const Node* n) {
        const Color c = n->getColor();
        return Values{float(c.r), float(c.g), float(c.b)};
    },
    [](Node* n, const Values& v) { n->setColor(Color(toByte(v[0]), toByte(v[1]), toByte(v[2]))); }};
// A timer at 100 starts again from 0.
constexpr Property Progress = {[](const Node* n) {
                                   const float percentage = static_cast<const ProgressTimer*>(n)->getPercentage();
                                   return Values{percentage >= 100 ? 0 : percentage};
                               },
                               [](Node* n, const Values& v) { static_cast<ProgressTimer*>(n)->setPercentage(v[0]); }};

enum class Way { To, By, Times };

// Moves a property in a straight line from one set of values to another. Both ends are fixed in
// start(), not when the action is made, so the same moveBy by 10 can run three times and cover 30.
class Change : public IntervalAction {
  public:
    Change(float seconds, const Property& property, Way way, Values values, std::optional<Values> from = {})
        : IntervalAction(seconds), m_property(property), m_way(way), m_values(values), m_givenFrom(from) {}

    void start(Node* target) override {
        IntervalAction::start(target);
        m_from = m_givenFrom ? *m_givenFrom : m_property.get(target);
        // Colour 200 with tintBy 100 aims at 300 and shows 255. The way back, -100, would go from
        // 255 to 155; since 255 is what 300 looks like, it starts at 300 instead and ends at 200.
        if (m_wayThere && m_wayThere->endsAt(m_from)) m_from = m_wayThere->m_to;
        for (size_t i = 0; i < m_from.size(); ++i)
            m_to[i] = m_way == Way::To   ? m_values[i]
                      : m_way == Way::By ? m_from[i] + m_values[i]
                                         : m_from[i] * m_values[i];
    }

    void update(float progress) override {
        if (progress >= 1) return m_property.set(m_target, m_to);
        Values now;
        for (size_t i = 0; i < now.size(); ++i) now[i] = m_from[i] + (m_to[i] - m_from[i]) * progress;
        m_property.set(m_target, now);
    }

    IntervalAction* reverse() const override {
        if (m_way == Way::To) return nullptr;
        Values back;
        // Moving by 10 becomes moving by -10, scaling by 2 becomes scaling by 0.5. A factor of 0
        // can't be undone and stays 0.
        for (size_t i = 0; i < back.size(); ++i)
            back[i] = m_way == Way::By ? -m_values[i] : m_values[i] ? 1 / m_values[i] : 0;
        auto* reversed = new Change(m_duration, m_property, m_way, back);
        reversed->m_wayThere = const_cast<Change*>(this);
        return autorelease(reversed);
    }

  private:
    // Colours stop at 0 and 255. The way back starts from the value beyond that limit, so that it ends at the first
    // colour.
    bool endsAt(const Values& shown) const {
        return std::equal(m_to.begin(), m_to.end(), shown.begin(), [](float a, float b) { return toByte(a) == b; });
    }

    const Property& m_property;
    Way m_way;
    Values m_values, m_from{}, m_to{};
    std::optional<Values> m_givenFrom;
    Ptr<Change> m_wayThere;  // the change that this one reverses
};

class Jump : public IntervalAction {
  public:
    Jump(float seconds, Point to, float height, int jumps)
        : IntervalAction(seconds), m_to(to), m_height(height), m_jumps(jumps) {}

    void start(Node* target) override {
        IntervalAction::start(target);
        m_from = target->getPosition();
    }

    void update(float progress) override {
        if (progress >= 1) return m_target->setPosition(m_to);
        // part runs from 0 to 1 within each jump, and 4 * part * (1 - part) is a parabola that
        // reaches 1 halfway. With 2 jumps of height 40, progress 0.125 gives part 0.25 and a lift
        // of 30, and progress 0.25 gives the full 40.
        const float part = std::fmod(progress * m_jumps, 1.f);
        const Point lift(0, m_height * 4 * part * (1 - part));
        m_target->setPosition(m_from + (m_to - m_from) * progress + lift);
    }

  private:
    Point m_from, m_to;
    float m_height;
    int m_jumps;
};

class Animation : public IntervalAction {
  public:
    Animation(const std::vector<Ptr<SpriteFrame>>& frames, float secondsPerFrame)
        : IntervalAction(frames.size() * secondsPerFrame), m_frames(frames) {}

    void start(Node* target) override {
        IntervalAction::start(target);
        // No frame has this number, so the first update shows one even if it is frame 0.
        m_shown = m_frames.size();
    }

    void update(float progress) override {
        if (m_frames.empty()) return;
        // With 4 frames, progress 0.6 gives frame 2. Progress 1 would give 4, one past the end,
        // hence the limit.
        const size_t frame = std::min(size_t(progress * m_frames.size()), m_frames.size() - 1);
        // The target must be a Sprite, as the cast doesn't check it. The frame is set only when it
        // changes.
        if (frame != m_shown) static_cast<Sprite*>(m_target)->setFrame(m_frames[m_shown = frame]);
    }

    IntervalAction* reverse() const override {
        return act::animate({m_frames.rbegin(), m_frames.rend()}, m_duration / std::max<size_t>(m_frames.size(), 1));
    }

  private:
    std::vector<Ptr<SpriteFrame>> m_frames;
    size_t m_shown = 0;
};

class During : public IntervalAction {
  public:
    During(float seconds, std::function<void(float)> function)
        : IntervalAction(seconds), m_function(std::move(function)) {}
    void update(float progress) override { m_function(progress); }

  private:
    std::function<void(float)> m_function;
};

// Runs its parts side by side and lasts as long as the longest. All start together, so each
// relative part reads its start value before another has changed anything.
class Together : public IntervalAction {
  public:
    explicit Together(const std::vector<IntervalAction*>& parts)
        : IntervalAction(0), m_parts(parts.begin(), parts.end()) {
        for (auto& part : m_parts) m_duration = std::max(m_duration, part->getDuration());
    }

    void start(Node* target) override {
        IntervalAction::start(target);
        // Below 0, so that parts of 0 seconds aren't taken for finished on the first update.
        m_last = -1;
        for (auto& part : m_parts) part->start(target);
    }

    void stop() override {
        for (auto& part : m_parts) part->stop();
        IntervalAction::stop();
    }

    void update(float progress) override {
        // Take parts of 0.2 and 0.5 seconds: a step from 0.1 to 0.3 gives the short one its final
        // 1, and the next step skips it, because 0.2 is not beyond the last time, 0.3.
        const float time = progress * m_duration, last = std::exchange(m_last, time);
        for (auto& part : m_parts) {
            const float duration = part->getDuration();
            if (duration <= last) continue;  // this part is over
            part->update(time < duration ? time / duration : 1);
            if (!m_target) return;
        }
    }

    IntervalAction* reverse() const override {
        std::vector<IntervalAction*> parts;
        for (auto& part : m_parts) {
            parts.push_back(part->reverse());
            if (!parts.back()) return nullptr;
        }
        return act::together(parts);
    }

  private:
    std::vector<Ptr<IntervalAction>> m_parts;
    float m_last = -1;
};

class Ease : public IntervalAction {
  public:
    using Curve = float (*)(float progress, float rate);
    Ease(IntervalAction* inner, Curve curve, float rate = 1)
        : IntervalAction(inner->getDuration()), m_inner(inner), m_curve(curve), m_rate(rate) {}

    void start(Node* target) override {
        IntervalAction::start(target);
        m_inner->start(target);
    }

    void stop() override {
        m_inner->stop();
        IntervalAction::stop();
    }

    // The end bypasses the curve, so that the inner action gets exactly 1 and finishes, whatever
    // the curve rounds to.
    void update(float progress) override { m_inner->update(progress < 1 ? m_curve(progress, m_rate) : 1); }

    IntervalAction* reverse() const override {
        IntervalAction* inner = m_inner->reverse();
        return inner ? autorelease(new Ease(inner, m_curve, m_rate)) : nullptr;
    }

  private:
    Ptr<IntervalAction> m_inner;
    Curve m_curve;
    float m_rate;
};

constexpr float Pi = 3.14159265f;

}  // namespace

namespace act {

static IntervalAction* change(float seconds, const Property& property, Way way, Values values,
                              std::optional<Values> from = {}) {
    return autorelease(new Change(seconds, property, way, values, from));
}

IntervalAction* delay(float seconds) { return autorelease(new Delay(seconds)); }
IntervalAction* moveTo(float seconds, Point to) { return change(seconds, Position, Way::To, {to.x, to.y}); }
IntervalAction* moveBy(float seconds, Point by) { return change(seconds, Position, Way::By, {by.x, by.y}); }
IntervalAction* scaleTo(float seconds, float x, float y) { return change(seconds, Scale, Way::To, {x, y}); }
IntervalAction* scaleBy(float seconds, float x, float y) { return change(seconds, Scale, Way::Times, {x, y}); }
IntervalAction* rotateTo(float seconds, float degrees) { return change(seconds, Rotation, Way::To, {degrees}); }
IntervalAction* rotateBy(float seconds, float degrees) { return change(seconds, Rotation, Way::By, {degrees}); }
IntervalAction* fadeTo(float seconds, u8 opacity) { return change(seconds, Opacity, Way::To, {float(opacity)}); }
IntervalAction* fadeIn(float seconds) { return change(seconds, Opacity, Way::To, {255}, Values{0}); }
IntervalAction* fadeOut(float seconds) { return fadeTo(seconds, 0); }
IntervalAction* tintTo(float seconds, Color to) {
    return change(seconds, Tint, Way::To, {float(to.r), float(to.g), float(to.b)});
}
IntervalAction* tintBy(float seconds, int r, int g, int b) {
    return change(seconds, Tint, Way::By, {float(r), float(g), float(b)});
}
IntervalAction* jumpTo(float seconds, Point to, float height, int jumps) {
    return autorelease(new Jump(seconds, to, height, jumps));
}
IntervalAction* progressTo(float seconds, float percentage) { return change(seconds, Progress, Way::To, {percentage}); }
IntervalAction* progressFromTo(float seconds, float from, float to) {
    return change(seconds, Progress, Way::To, {to}, Values{from});
}
IntervalAction* animate(const std::vector<Ptr<SpriteFrame>>& frames, float secondsPerFrame) {
    return autorelease(new Animation(frames, secondsPerFrame));
}
IntervalAction* during(float seconds, std::function<void(float progress)> function) {
    return autorelease(new During(seconds, std::move(function)));
}

IntervalAction* sequence(List parts) { return sequence(std::vector(parts)); }
IntervalAction* sequence(const std::vector<IntervalAction*>& parts) {
    return autorelease(new Sequence({parts.begin(), parts.end()}));
}
IntervalAction* together(List parts) { return together(std::vector(parts)); }
IntervalAction* together(const std::vector<IntervalAction*>& parts) { return autorelease(new Together(parts)); }
// The same object stands in the list several times. That works because a sequence stops one part
// before it starts the next. Zero or fewer times give an empty sequence, which is done after one
// step.
IntervalAction* repeat(IntervalAction* inner, int times) { return sequence(std::vector(std::max(times, 0), inner)); }
RepeatForever* forever(IntervalAction* inner) { return autorelease(new RepeatForever(inner)); }

IntervalAction* show() {
    return callWithNode([](Node* node) { node->setVisible(true); });
}
IntervalAction* hide() {
    return callWithNode([](Node* node) { node->setVisible(false); });
}
IntervalAction* removeSelf() {
    return callWithNode([](Node* node) { node->removeFromParent(); });
}
IntervalAction* call(std::function<void()> function) {
    return callWithNode([function = std::move(function)](Node*) { function(); });
}
IntervalAction* callWithNode(std::function<void(Node*)> function) {
    return autorelease(new Instant(std::move(function)));
}

IntervalAction* sineIn(IntervalAction* inner) {
    return autorelease(new Ease(inner, [](float p, float) { return 1 - std::cos(p * Pi / 2); }));
}
IntervalAction* sineOut(IntervalAction* inner) {
    return autorelease(new Ease(inner, [](float p, float) { return std::sin(p * Pi / 2); }));
}
IntervalAction* sineInOut(IntervalAction* inner) {
    return autorelease(new Ease(inner, [](float p, float) { return (1 - std::cos(p * Pi)) / 2; }));
}
// A rate above 1 starts slowly: with rate 2, 0.5 gives 0.25. The lambda captures nothing, so that
// it converts to a plain Curve pointer; the rate travels beside it.
IntervalAction* easeIn(IntervalAction* inner, float rate) {
    return autorelease(new Ease(
        inner, [](float p, float rate) { return std::pow(p, rate); }, rate));
}
// The inverse curve of easeIn: with rate 2, 0.5 gives about 0.71. The rate must not be 0.
IntervalAction* easeOut(IntervalAction* inner, float rate) {
    return autorelease(new Ease(
        inner, [](float p, float rate) { return std::pow(p, 1 / rate); }, rate));
}

}  // namespace act

ActionManager::~ActionManager() {
    for (Action* action : std::vector(m_actions))
        if (action) remove(action);
}

void ActionManager::add(Action* action, Node* target, bool paused) {
    // An action that is already running is restarted. The new reference comes first, because
    // remove() gives up the manager's own, which may be the last one.
    action->retain();
    remove(action);
    action->m_owner = target;
    action->m_place = m_actions.size();
    m_actions.push_back(action);
    // Only the first action of a node takes the paused flag; later ones share the state that the
    // node has then.
    if (!target->m_actions) target->m_actionsPaused = paused;
    Action** last = &target->m_actions;
    while (*last) last = &(*last)->m_next;
    *last = action;
    action->start(target);
}

void ActionManager::remove(Action* action) {
    // Null, parts of other actions and actions removed before have no owner here; for them nothing
    // happens.
    if (!action || !action->m_owner) return;
    Action** link = &action->m_owner->m_actions;
    while (*link != action) link = &(*link)->m_next;
    *link = std::exchange(action->m_next, nullptr);
    // The owner is cleared before stop(), so a nested remove() of the same action returns at once.
    // The slot becomes null instead of being erased, since step() may be walking the list and the
    // other actions' m_place must stay right.
    action->m_owner = nullptr;
    m_actions[action->m_place] = nullptr;
    action->stop();
    action->release();
}

void ActionManager::removeByTag(int tag, Node* target) {
    while (Action* action = find(tag, target)) remove(action);
}

void ActionManager::removeAll(Node* target) {
    while (target->m_actions) remove(target->m_actions);
}

Action* ActionManager::find(int tag, const Node* target) const {
    Action* action = target->m_actions;
    while (action && action->m_tag != tag) action = action->m_next;
    return action;
}

int ActionManager::count(const Node* target) const {
    int count = 0;
    for (Action* action = target->m_actions; action; action = action->m_next) ++count;
    return count;
}

void ActionManager::pause(Node* target) { target->m_actionsPaused = true; }
void ActionManager::resume(Node* target) { target->m_actionsPaused = false; }

void ActionManager::step(float dt) {
    const size_t count = m_actions.size();  // actions that start meanwhile wait for the next step
    for (size_t i = 0; i < count; ++i) {
        Action* action = m_actions[i];
        if (!action || action->m_owner->m_actionsPaused) continue;
        Busy target(action->m_owner), self(action);
        action->step(dt);
        // The step may have removed its own action already; then the owner is null.
        if (action->m_owner && action->isDone()) remove(action);
    }
    // Closes the gaps and keeps the order: [A, null, B] becomes [A, B], and B's m_place goes from
    // 2 to 1.
    size_t kept = 0;
    for (Action* action : m_actions) {
        if (!action) continue;
        action->m_place = kept;
        m_actions[kept++] = action;
    }
    m_actions.resize(kept);
}

}  // namespace engine
