/*
 * Declares the pack screen, which fills in the list, the count and the click for the common gift
 * frame.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"

// The packs of The hatching.
class VazeriVizuruvirGiftFrame : public MiniGameCommonGiftFrame {
  public:
    static inline Single<VazeriVizuruvirGiftFrame> m_pThis;
    VazeriVizuruvirGiftFrame();
    using FormBase::Show;
    void Show(bool animated) override;
    void RequestByAds() override;

  private:
    std::vector<const Gift*> _gifts() const override;
    int _boughtOf(const Gift& gift) const override;
    void _click(const Gift& gift) override;

    // Owns the packs that _gifts points to.
    std::vector<Gift> m_packs;
};
