/*
 * Declares the hero page that shows an artifact, or how to get one, and leads to drawing and
 * upgrading.
 */
#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The artifact of a great hero.
class HeroArtifactSubFrame : public HeroPage {
  public:
    static inline Single<HeroArtifactSubFrame> m_pThis;
    HeroArtifactSubFrame() : HeroPage("HeroArtifactSubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _fillEmpty();
    void _fillAttributes();
};
