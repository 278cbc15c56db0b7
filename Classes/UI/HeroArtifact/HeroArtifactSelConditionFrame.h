/*
 * Declares the popup in which one stopping condition, or none, is picked for automatic drawing.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses when automatic drawing stops.
class HeroArtifactSelConditionFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroArtifactSelConditionFrame> m_pThis;
    HeroArtifactSelConditionFrame() : AlertSimpleEmptyFrame("HeroArtifactSelConditionFrame.xml") {}
    virtual void Show(ArtifactCondition current);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _choose(ArtifactCondition condition);

    // The pick until BtnSel hands it on. ArtifactCondition_None marks no row and is also what a
    // cleared choice passes on.
    ArtifactCondition m_chosen = ArtifactCondition_None;
    D_ListBox_Binder<ArtifactCondition> m_conditions;
};
