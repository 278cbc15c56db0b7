#pragma once
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The page of The hatching, whose state Player_Evolution keeps.
class ActivityVazeriVizuruvirSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityVazeriVizuruvirSubFrame> m_pThis;
    void RespActivityInfo();

  private:
    void _onClickButtonGo() override;
};
