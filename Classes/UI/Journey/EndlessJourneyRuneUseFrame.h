#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Journey/TowerPause.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Gives runes that were found on The endless journey to its heroes, who wear them until its end. The battle waits
// meanwhile.
class EndlessJourneyRuneUseFrame : public FormBase2 {
  public:
    static inline Single<EndlessJourneyRuneUseFrame> m_pThis;
    EndlessJourneyRuneUseFrame() : FormBase2("EndlessJourneyRuneUseFrame.xml", Frame_Centred | Frame_Still) {}
    static int GetRuneNum();  // number of runes that no hero wears

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _listRunes(int select);
    void _fillRune(D_Canvas& cell, int rune);
    bool _chooseRune(int rune);
    void _showHeroes();
    void _chooseHero(size_t place);
    void _wear();
    int _hero() const;  // the chosen hero; 0: none

    D_ListBox_Binder<int> m_runes;
    size_t m_place = 0;  // place of the chosen hero
    int m_rune = 0;
    TowerPause m_pause;
};
