#pragma once
#include "engine/Handler.h"
#include "engine/Ref.h"

namespace engine {

template <class Signature>
class WeakHandler;

// A handler for a caller who may outlive the target: once the target is gone, a call does nothing.
template <class... A>
class WeakHandler<void(A...)> {
  public:
    WeakHandler() = default;
    template <class T, class C>
    WeakHandler(T* target, void (C::*method)(A...)) : m_target(target), m_call(target, method) {}

    void operator()(A... arguments) const {
        if (m_target) m_call(std::forward<A>(arguments)...);
    }

  private:
    Weak<Ref> m_target;
    Handler<void(A...)> m_call;
};

}  // namespace engine
