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
    // True claims the finger: only then the delegate gets its other events.
    virtual bool onTouchBegan(Touch* touch) = 0;
    virtual void onTouchMoved(Touch*) {}
    virtual void onTouchEnded(Touch*) {}
    virtual void onTouchCancelled(Touch*) {}
};

// The dispatcher of touches. It offers each finger to the delegates: those with lower priorities first, and of equals
// the latest. A delegate that claims and swallows a finger hides it from all delegates after it. Delegates may come and
// go during an event.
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
        TouchDelegate* delegate;  // null: removed, swept out later
        Ref* object;              // the delegate as a counted object, if it is one
        int priority = 0;
        bool swallows = false;
        u64 order = 0;
        u32 claimed = 0;  // the fingers that the delegate has claimed, a bit each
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
    std::unordered_map<const TouchDelegate*, Entry*> m_places;  // a flying list adds and removes hundreds
    size_t m_removed = 0;                                       // among the entries
    bool m_isSorted = false;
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
