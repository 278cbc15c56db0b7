#pragma once
#include <type_traits>
#include <utility>

#include "Classes/Logic/Game/Screens.h"

// The one object of a class, made on first use: static inline Single<GameLogic> m_pThis;
template <class T>
class Single {
  public:
    constexpr Single() { (void)&s_listed; }
    T* get() { return m_object ? m_object : m_object = new T; }
    operator T*() { return get(); }
    T* operator->() { return get(); }
    T* existing() const { return m_object; }
    T* Shown() const { return m_object && m_object->IsShow() ? m_object : nullptr; }  // null while the screen is closed
    void Release() { delete std::exchange(m_object, nullptr); }

  private:
    static bool list() {
        if constexpr (std::is_base_of_v<BaseFrame, T>)
            Screens::Add(typeid(T),
                         {[]() -> BaseFrame* { return T::m_pThis; },
                          []() -> BaseFrame* { return T::m_pThis.existing(); }, [] { T::m_pThis.m_object = nullptr; }});
        return true;
    }
    static inline bool s_listed = list();
    T* m_object = nullptr;
};
