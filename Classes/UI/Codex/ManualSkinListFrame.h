/*
 * Declares a list page that plugs into the filtered hero list through four overrides, with its own
 * helpers working on one cell and id, or on one skin record. The single instance loads its layout
 * from ManualSkinListFrame.xml.
 */
#pragma once
#include "Classes/UI/Hero/HeroNewFilterListBaseFrame.h"

struct T_HeroSkinInfo;

// The codex's page of heroes' looks. Looks that the player can get now come first.
class ManualSkinListFrame : public HeroNewFilterListBaseFrame {
  public:
    static inline Single<ManualSkinListFrame> m_pThis;
    ManualSkinListFrame() : HeroNewFilterListBaseFrame("ManualSkinListFrame.xml") {}

  private:
    void _initData() override;
    void _initListBox() override;
    // The ids arrive by non-const reference, so an override can filter or reorder them in place.
    void _prepareDatas(std::vector<u32>& ids) override;
    HeroNewListFilterFrame* _filterForm() const override;
    void _fillSkin(D_Canvas& cell, u32 id);
    void _updateTime(D_Canvas& cell, u32 id);
    void _updateTimes();
    void _use(const T_HeroSkinInfo& skin);
    void _open(const T_HeroSkinInfo& skin);
    const T_HeroSkinInfo* _beside(const T_HeroSkinInfo& skin, bool before);
};
