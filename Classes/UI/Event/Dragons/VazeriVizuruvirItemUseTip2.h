#pragma once
#include "Classes/UI/Common/AlertSimpleResUseForm.h"

// Asks how much magic liquid to turn into strength.
class VazeriVizuruvirItemUseTip2 : public AlertSimpleResUseForm {
  public:
    static inline Single<VazeriVizuruvirItemUseTip2> m_pThis;
    VazeriVizuruvirItemUseTip2() : AlertSimpleResUseForm("VazeriVizuruvirItemUseTip2.xml") {}
    using AlertSimpleResUseForm::Show;
    void Show(int item);

  private:
    void _pour();
};
