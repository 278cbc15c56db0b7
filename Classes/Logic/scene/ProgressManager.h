#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Ref.h"

class D_ProgressEx;

// Lends bars over units and buildings, and takes them back.
class ProgressManager {
  public:
    static inline Single<ProgressManager> m_pThis;
    D_ProgressEx* CreateEx(int width, int height);
    void DestoryEx(D_ProgressEx* bar);

  private:
    std::vector<engine::Ptr<D_ProgressEx>> m_free, m_used;
};
