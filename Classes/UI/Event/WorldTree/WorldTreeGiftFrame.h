#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"

// The packs of the world tree and of the two events that take turns with it.
class WorldTreeGiftFrame : public MiniGameCommonGiftFrame {
  public:
    static inline Single<WorldTreeGiftFrame> m_pThis;
    WorldTreeGiftFrame() : MiniGameCommonGiftFrame("WorldTreeGift.xml") { m_entersOnce = true; }
    using FormBase::Show;
    void Show(T_ThemeActivityMode mode);
    void Refresh();  // also takes the server's prices anew

  private:
    void _initData() override;
    void _update(float);
    std::vector<const Gift*> _gifts() const override;
    std::string _pictureOf(const Gift& gift) const override;
    int _boughtOf(const Gift& gift) const override;
    bool _isSelling() const override;
    void _click(const Gift& gift) override;

    T_ThemeActivityMode m_mode = Theme_WorldTree;
    std::vector<Gift> m_all;
};
