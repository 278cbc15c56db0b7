#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Remembers the former amount of a resource, for a note about its change. The note itself is never shown.
class PlayerResInfoPopFrame : public BaseFrame {
  public:
    static inline Single<PlayerResInfoPopFrame> m_pThis;
    PlayerResInfoPopFrame() : BaseFrame("PlayerResInfoPop.xml") { initResTemp(); }
    void initResTemp() {
        for (int type : {1, 2, 4, 5, 6, 7, 8, 9}) m_amounts[type] = 0;
    }
    void SetResTempByType(int type, i64 amount) { m_amounts[type] = i32(amount); }

  private:
    std::map<i32, i32> m_amounts;
};
