#pragma once
#include "engine/Geometry.h"

namespace engine {

class Ref;

struct Touch {
    int id = 0;
    Point location, previous, start;  // in the window
};

class TouchDelegate {
  public:
    virtual ~TouchDelegate() = default;
    // True claims the finger: only then do its other events come.
    virtual bool onTouchBegan(Touch* touch) = 0;
    virtual void onTouchMoved(Touch*) {}
    virtual void onTouchEnded(Touch*) {}
    virtual void onTouchCancelled(Touch*) {}
};

// Offers each finger to the delegates: lower priorities first, among equals the one that was added last. One that
// claims and swallows it hides it from all after it. Delegates may come and go while an event is under way.
class TouchDispatcher {
  public:
    void add(TouchDelegate* delegate, int priority, bool swallows);
    void remove(TouchDelegate* delegate);
    bool has(const TouchDelegate* delegate) const;

    void began(int id, Point location);
    void moved(int id, Point location);
    void ended(int id, Point location);
    void cancelled(int id, Point location);

  private:
    struct Entry {
        TouchDelegate* delegate;  // null: removed, waiting to be swept out
        Ref* object;              // the delegate as a counted object, if it is one
        int priority = 0;
        bool swallows = false;
        u64 order = 0;
        u32 claimed = 0;  // a bit for each finger
    };
    struct Finger {
        Touch touch;
        bool down = false;
    };
    using Event = void (TouchDelegate::*)(Touch*);

    Entry* find(const TouchDelegate* delegate) const;
    Finger* find(int id);
    void tell(int id, Point location, Event event);
    void tidy();
    void sweep();

    std::vector<std::unique_ptr<Entry>> m_entries, m_unused;
    std::array<Finger, 10> m_fingers;
    u64 m_order = 0;
    int m_running = 0;
};

class KeyDelegate {
  public:
    virtual ~KeyDelegate() = default;
    virtual void onBackKey() {}
    virtual void onMenuKey() {}
};

class KeyDispatcher {
  public:
    void add(KeyDelegate* delegate);
    void remove(KeyDelegate* delegate);
    void back() { tell(&KeyDelegate::onBackKey); }
    void menu() { tell(&KeyDelegate::onMenuKey); }

  private:
    void tell(void (KeyDelegate::*key)());
    std::vector<KeyDelegate*> m_delegates;
};

}  // namespace engine
