#pragma once
#include <utility>

// The one object of a class, made on first use: static inline Single<GameLogic> m_pThis;
template <class T>
class Single {
  public:
    T* get() { return m_object ? m_object : m_object = new T; }
    operator T*() { return get(); }
    T* operator->() { return get(); }
    T* existing() const { return m_object; }
    T* Shown() const { return m_object && m_object->IsShow() ? m_object : nullptr; }  // of screens
    void Release() { delete std::exchange(m_object, nullptr); }

  private:
    T* m_object = nullptr;
};
