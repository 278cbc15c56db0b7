#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct SoulArmsAttributeAddInfo;

// The bonuses that refining gives besides the attributes, level by level, and the soul arm's progress.
class HeroSoulArmsRefineTipFrame : public FormBase2 {
  public:
    static inline Single<HeroSoulArmsRefineTipFrame> m_pThis;
    HeroSoulArmsRefineTipFrame() : FormBase2("HeroSoulArmsRefineTipFrame.xml", Frame_Centred) {}
    virtual void Show(u16 arms, bool animated);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _spreadList();
    void _fillLevel(D_Canvas& row, const SoulArmsAttributeAddInfo* level, int index);

    int m_reached = 0;
    D_ListBox_Binder<const SoulArmsAttributeAddInfo*> m_levels;
};
