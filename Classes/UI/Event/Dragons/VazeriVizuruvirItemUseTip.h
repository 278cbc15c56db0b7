#pragma once
#include "Classes/UI/Common/AlertSimpleResUseForm.h"

// Offers to use a trap, a portal or grass on the board of The hatching.
class VazeriVizuruvirItemUseTip : public AlertSimpleResUseForm {
  public:
    static inline Single<VazeriVizuruvirItemUseTip> m_pThis;
    using AlertSimpleResUseForm::Show;
    void Show(int item);
};
