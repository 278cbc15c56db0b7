#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses the hero whom the player gives up at a festival.
class FestivalHeroSelectFrame : public BaseFrame {
  public:
    static inline Single<FestivalHeroSelectFrame> m_pThis;
    FestivalHeroSelectFrame() : BaseFrame("FestivalHeroSelectNew.xml", Frame_Centred | Frame_Mutex) {}
    void Show(std::vector<i32> heroes, int chosen, bool isStriped);  // chosen 0: nobody yet

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillHero(D_Canvas& cell, i32 id, int place);
    void _setHeroId(i32 id);

    std::vector<i32> m_offered;
    i32 m_hero = 0;
    bool m_isStriped = false;  // only every second row has a ground
    D_ListBox_Binder<i32> m_heroes;
};
