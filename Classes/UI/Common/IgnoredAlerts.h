#pragma once
#include "engine/Std.h"

i64 GetUserId();

// The questions that the player doesn't want to be asked again. They are kept until the game ends or another player
// signs in.
template <class Type>
class IgnoredAlerts {
  public:
    bool Has(Type type) const { return m_user == GetUserId() && m_types.contains(type); }
    void Set(Type type, bool ignored) {
        const i64 user = GetUserId();
        if (std::exchange(m_user, user) != user) m_types.clear();
        if (ignored)
            m_types.insert(type);
        else
            m_types.erase(type);
    }

  private:
    i64 m_user = 0;
    std::set<Type> m_types;
};
