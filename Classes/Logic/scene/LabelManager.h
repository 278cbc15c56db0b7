#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Ref.h"

class D_Label;

// Lends short-lived labels over the city and its units, and takes them back.
class LabelManager {
  public:
    static inline Single<LabelManager> m_pThis;
    D_Label* Create();  // 300 x 80, without a parent
    void Destory(D_Label* label);

  private:
    std::vector<engine::Ptr<D_Label>> m_free, m_used;
};
