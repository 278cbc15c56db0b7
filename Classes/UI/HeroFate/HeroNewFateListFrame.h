/*
 * Declares the page of fate maps; _initUI binds m_maps to its list box before Refresh can fill it
 * with map numbers.
 */
#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// All fate maps: a page of the hall of heroes.
class HeroNewFateListFrame : public BaseSubFrame {
  public:
    static inline Single<HeroNewFateListFrame> m_pThis;
    HeroNewFateListFrame() : BaseSubFrame("HeroNewFateListFrame.xml") {}
    void Refresh(bool keepOffset) override;
    // Index 0 is the first map in the list.
    D_Canvas* GetGuideCanvas() { return m_maps.GetCellByIndex(0); }

  private:
    void _initUI() override;
    void _initData() override;
    void _fillMap(D_Canvas& cell, u8 map);

    D_ListBox_Binder<u8> m_maps;
};
