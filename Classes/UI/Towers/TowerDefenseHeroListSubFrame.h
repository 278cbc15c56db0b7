/*
 * Declares the hero list with its details panel; the chosen hero links the two, and the guide is
 * closed along with the frame.
 */
#pragma once
#include "Classes/UI/Common/BaseSubFrame.h"
#include "Classes/UI/Towers/TowerGuide.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_TDHero;

// All tower heroes, and the details of the chosen one.
class TowerDefenseHeroListSubFrame : public BaseSubFrame {
  public:
    static inline Single<TowerDefenseHeroListSubFrame> m_pThis;
    TowerDefenseHeroListSubFrame() : BaseSubFrame("TowerDefenseHeroListSubFrame.xml") {}
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _fillCell(D_Canvas& cell, const T_TDHero* hero);
    bool _clickCell(D_Canvas& cell, const T_TDHero* hero);
    void _refresh();
    void _showHero();
    void _showLevel(D_Canvas& info);

    D_ListBox_Binder<const T_TDHero*> m_heroes;
    // Null until a row with a model is selected; the buttons and _showHero check for that.
    const T_TDHero* m_hero = nullptr;
    TowerGuide m_guide;
};
