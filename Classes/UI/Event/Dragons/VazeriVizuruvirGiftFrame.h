#pragma once
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"

// The packs of the dragons' event.
class VazeriVizuruvirGiftFrame : public MiniGameCommonGiftFrame {
  public:
    static inline Single<VazeriVizuruvirGiftFrame> m_pThis;
    VazeriVizuruvirGiftFrame();
    using FormBase::Show;
    void Show(bool animated) override;
    void RequestByAds();  // the video for a pack was watched to its end

  private:
    const std::vector<Gift>& _all() const override { return m_packs; }
    int _bought(u8 gift) const override;
    void _click(const Gift& gift) override;

    std::vector<Gift> m_packs;
};
