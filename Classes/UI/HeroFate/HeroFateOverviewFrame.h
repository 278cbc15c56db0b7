/*
 * Declares the frame that lists a mark's fate levels; Show stores the mark that _initData reads
 * when filling it.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// All levels of a hero's fate.
class HeroFateOverviewFrame : public FormBase {
  public:
    static inline Single<HeroFateOverviewFrame> m_pThis;
    HeroFateOverviewFrame() : FormBase("HeroFateOverviewFrame.xml", Frame_Centred) {}
    virtual void Show(int mark);

  private:
    using FormBase::Show;
    void _initData() override;
    u16 m_mark = 0;
};
