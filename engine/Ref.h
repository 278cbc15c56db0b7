#pragma once
#include "engine/Std.h"

namespace engine {

struct ScheduledCall;
class Ref;

// The link between an object and the weak pointers to it.
struct WeakLink {
    Ref* object;
    int users;
};

// The base of all counted objects. A new object has one reference, its maker's. The count is exact, and some callers
// compare it.
class Ref {
  public:
    Ref() = default;
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref();  // also ends the object's scheduled calls

    void retain() { ++m_references; }
    void release() {
        if (--m_references == 0 && !m_busy) destroy();
    }
    int references() const { return m_references; }

    virtual void update(float) {}  // called each frame after Scheduler::scheduleUpdate

  private:
    friend class Busy;
    friend class Scheduler;
    template <class T>
    friend class Weak;
    void destroy() {
        m_busy = 1;  // the destructor may use the object like any other
        delete this;
    }
    int m_references = 1;
    int m_busy = 0;
    ScheduledCall* m_calls = nullptr;
    WeakLink* m_link = nullptr;
};

// A guard that keeps an object alive until a member function of it has ended, even if the last reference goes
// meanwhile. This isn't counted as a reference.
class Busy {
  public:
    explicit Busy(Ref* object) : m_object(object) {
        if (m_object) ++m_object->m_busy;
    }
    Busy(const Busy&) = delete;
    Busy& operator=(const Busy&) = delete;
    ~Busy() {
        if (m_object && --m_object->m_busy == 0 && m_object->m_references == 0) m_object->destroy();
    }

  private:
    Ref* m_object;
};

// Gives the maker's reference back at the end of the frame. Factory functions return new objects this way.
void autoreleaseLater(Ref* object);
template <class T>
T* autorelease(T* object) {
    if (object) autoreleaseLater(object);
    return object;
}
void drainAutoreleased();  // called by the director once a frame

// A pointer that holds one reference.
template <class T>
class Ptr {
  public:
    Ptr() = default;
    Ptr(T* object) : m_object(object) { hold(); }
    Ptr(const Ptr& other) : m_object(other.m_object) { hold(); }
    Ptr(Ptr&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    ~Ptr() {
        if (m_object) m_object->release();
    }
    Ptr& operator=(Ptr other) noexcept {
        std::swap(m_object, other.m_object);
        return *this;
    }
    // Takes over the maker's own reference: Ptr<Texture>::take(new Texture)
    static Ptr take(T* object) {
        Ptr p;
        p.m_object = object;
        return p;
    }
    T* get() const { return m_object; }
    operator T*() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }

  private:
    void hold() {
        if (m_object) m_object->retain();
    }
    T* m_object = nullptr;
};

// A pointer that doesn't keep the object, and becomes null when the object is gone.
template <class T>
class Weak {
  public:
    Weak() = default;
    Weak(T* object) {
        if (!object) return;
        if (!object->m_link) object->m_link = new WeakLink{object, 0};
        m_link = object->m_link;
        ++m_link->users;
    }
    Weak(const Weak& other) : Weak(other.get()) {}
    Weak(Weak&& other) noexcept : m_link(std::exchange(other.m_link, nullptr)) {}
    Weak& operator=(Weak other) noexcept {
        std::swap(m_link, other.m_link);
        return *this;
    }
    ~Weak() {
        if (!m_link || --m_link->users) return;
        if (m_link->object) m_link->object->m_link = nullptr;
        delete m_link;
    }
    T* get() const { return m_link ? static_cast<T*>(m_link->object) : nullptr; }
    operator T*() const { return get(); }
    T* operator->() const { return get(); }

  private:
    WeakLink* m_link = nullptr;
};

}  // namespace engine
