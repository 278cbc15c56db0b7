/*
 * Declares the popup that picks one attribute by its number.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Chooses the attribute that automatic drawing looks for.
class HeroArtifactSelPropertyFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroArtifactSelPropertyFrame> m_pThis;
    HeroArtifactSelPropertyFrame() : AlertSimpleEmptyFrame("HeroArtifactSelPropertyFrame.xml") {}
    virtual void Show(int current);  // -1: none

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _choose(int attribute);
    // Counted like the cells' n, which Hero::ConvertToHeroAttr turns into an attribute; -1 marks
    // no cell.
    int m_chosen = -1;
};
