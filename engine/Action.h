// Actions change a node over time: node->runAction(act::sequence({act::fadeOut(0.2f), act::hide()}));
#pragma once
#include "engine/Node.h"

namespace engine {

class Action : public Ref {
  public:
    virtual void start(Node* target) { m_target = target; }
    virtual void step(float dt) = 0;
    virtual bool isDone() const = 0;
    virtual void stop() { m_target = nullptr; }
    void setTag(int tag) { m_tag = tag; }

  protected:
    Node* m_target = nullptr;

  private:
    friend class ActionManager;
    int m_tag = -1;
    Node* m_owner = nullptr;   // the node that runs the action; null for parts of other actions
    Action* m_next = nullptr;  // the node's next action
    size_t m_place = 0;        // in the manager's list
};

// An action that takes some time; update gets the progress from 0 to 1. The first step counts as 0 seconds.
class IntervalAction : public Action {
  public:
    explicit IntervalAction(float duration) : m_duration(duration) {}
    void start(Node* target) override;
    void step(float dt) override;
    bool isDone() const override { return !m_first && m_elapsed >= m_duration; }
    virtual void update(float progress) override = 0;
    virtual IntervalAction* reverse() const { return nullptr; }  // only "by" actions have one
    float getDuration() const { return m_duration; }
    float getElapsed() const { return m_elapsed; }
    void setElapsed(float elapsed) { m_elapsed = elapsed; }

  protected:
    float m_duration, m_elapsed = 0;
    bool m_first = true;
};

class RepeatForever : public Action {
  public:
    explicit RepeatForever(IntervalAction* inner) : m_inner(inner) {}
    void start(Node* target) override;
    void step(float dt) override;
    void stop() override;
    bool isDone() const override { return false; }

  protected:
    Ptr<IntervalAction> m_inner;
};

class Sequence : public IntervalAction {
  public:
    explicit Sequence(std::vector<Ptr<IntervalAction>> parts);
    void start(Node* target) override;
    void stop() override;
    void update(float progress) override;
    IntervalAction* reverse() const override;

  protected:
    std::vector<Ptr<IntervalAction>> m_parts;
    int m_current = -1;
    float m_begin = 0;  // progress at which the current part began
};

class SpriteFrame;

// These functions return autoreleased actions. Instant actions are intervals of 0 seconds, so that they fit into
// sequences.
namespace act {

using List = std::initializer_list<IntervalAction*>;

IntervalAction* delay(float seconds);
IntervalAction* moveTo(float seconds, Point to);
IntervalAction* moveBy(float seconds, Point by);
IntervalAction* scaleTo(float seconds, float x, float y);
IntervalAction* scaleBy(float seconds, float x, float y);  // multiplies the present scale
inline IntervalAction* scaleTo(float seconds, float to) { return scaleTo(seconds, to, to); }
inline IntervalAction* scaleBy(float seconds, float by) { return scaleBy(seconds, by, by); }
// Turns straight to the number, however many full turns that takes.
IntervalAction* rotateTo(float seconds, float degrees);
IntervalAction* rotateBy(float seconds, float degrees);
IntervalAction* fadeTo(float seconds, u8 opacity);
IntervalAction* fadeIn(float seconds);
IntervalAction* fadeOut(float seconds);
IntervalAction* tintTo(float seconds, Color to);
IntervalAction* tintBy(float seconds, int r, int g, int b);
// Tiles vanish towards the top right; then the node is hidden.
IntervalAction* fadeOutTiles(float seconds, int columns, int rows);
IntervalAction* jumpTo(float seconds, Point to, float height, int jumps);
IntervalAction* progressTo(float seconds, float percentage);
IntervalAction* progressFromTo(float seconds, float from, float to);
IntervalAction* animate(const std::vector<Ptr<SpriteFrame>>& frames, float secondsPerFrame);
IntervalAction* during(float seconds, std::function<void(float progress)> function);  // called at each step

IntervalAction* sequence(List parts);
IntervalAction* sequence(const std::vector<IntervalAction*>& parts);
IntervalAction* together(List parts);
IntervalAction* together(const std::vector<IntervalAction*>& parts);
IntervalAction* repeat(IntervalAction* inner, int times);
RepeatForever* forever(IntervalAction* inner);

IntervalAction* show();
IntervalAction* hide();
IntervalAction* removeSelf();
IntervalAction* call(std::function<void()> function);
IntervalAction* callWithNode(std::function<void(Node*)> function);
// Does nothing if the object has gone meanwhile.
template <class T, class C>
IntervalAction* call(T* target, void (C::*method)()) {
    return call([target = Weak<T>(target), method] {
        if (const Ptr<T> kept = target.get()) (kept.get()->*method)();
    });
}

IntervalAction* sineIn(IntervalAction* inner);
IntervalAction* sineOut(IntervalAction* inner);
IntervalAction* sineInOut(IntervalAction* inner);
IntervalAction* easeIn(IntervalAction* inner, float rate);
IntervalAction* easeOut(IntervalAction* inner, float rate);

}  // namespace act

// The running actions. They are stepped in the order of their start. Actions may start and stop other actions, and
// themselves.
class ActionManager {
  public:
    ActionManager() = default;
    ~ActionManager();
    void add(Action* action, Node* target, bool paused);
    void remove(Action* action);
    void removeByTag(int tag, Node* target);
    void removeAll(Node* target);
    Action* find(int tag, const Node* target) const;
    int count(const Node* target) const;
    void pause(Node* target);
    void resume(Node* target);
    void step(float dt);

  private:
    std::vector<Action*> m_actions;  // each holds a reference; null: removed, swept out later
};

}  // namespace engine
