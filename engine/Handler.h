#pragma once
#include "engine/Std.h"

namespace engine {

template <class Signature>
class Handler;

// An object and one of its member functions. Unlike std::function it can be compared, so it can be found and removed
// again, and it never allocates: Handler<void(float)> tick(this, &Stage::_loadGame);
template <class R, class... A>
class Handler<R(A...)> {
  public:
    Handler() = default;
    Handler(std::nullptr_t) {}
    template <class T, class C>
    Handler(T* target, R (C::*method)(A...)) {
        if (!target || !method) return;
        static_assert(sizeof method <= sizeof m_method);
        m_target = static_cast<C*>(target);
        std::memcpy(m_method, &method, sizeof method);
        m_call = [](void* object, const void* stored, A... arguments) -> R {
            R (C::*m)(A...);
            std::memcpy(&m, stored, sizeof m);
            return (static_cast<C*>(object)->*m)(std::forward<A>(arguments)...);
        };
    }

    explicit operator bool() const { return m_call; }
    R operator()(A... arguments) const { return m_call(m_target, m_method, std::forward<A>(arguments)...); }
    bool operator==(const Handler& other) const {
        return m_target == other.m_target && m_call == other.m_call &&
               !std::memcmp(m_method, other.m_method, sizeof m_method);
    }
    void* target() const { return m_target; }
    Handler on(void* target) const {  // the same member function of another object of that class
        Handler other = *this;
        other.m_target = target;
        return other;
    }

  private:
    void* m_target = nullptr;
    R (*m_call)(void*, const void*, A...) = nullptr;
    alignas(void*) u8 m_method[2 * sizeof(void*)] = {};
};

}  // namespace engine
