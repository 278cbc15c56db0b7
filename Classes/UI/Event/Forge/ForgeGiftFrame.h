/*
 * Declares the screen for the forge's packs: the overrides supply the packs, their purchase
 * counts, whether they are on sale and what a click does.
 */
#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"

// The packs of the great forge.
class ForgeGiftFrame : public MiniGameCommonGiftFrame {
  public:
    static inline Single<ForgeGiftFrame> m_pThis;
    ForgeGiftFrame() : MiniGameCommonGiftFrame("ForgeGift.xml") { m_entersOnce = true; }
    using FormBase::Show;
    void RequestByAds() override;

  private:
    void _beginUI() override;
    std::vector<const Gift*> _gifts() const override;
    int _boughtOf(const Gift& gift) const override;
    bool _isSelling() const override;
    void _click(const Gift& gift) override;
    // _gifts hands out pointers to these.
    std::vector<Gift> m_all;
};
